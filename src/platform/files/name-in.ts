/** The last part of an address: that of a folder can be written in several ways. */
export const nameIn = (address: string) => address.slice(address.lastIndexOf('/') + 1);

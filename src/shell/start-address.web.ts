// Like a phone, a page that is opened anew starts on the first screen, which leads to the set-up
// whoever still needs it. The router reads the address as soon as it is imported.
if (window.location.pathname.startsWith('/onboarding')) window.history.replaceState(null, '', '/');

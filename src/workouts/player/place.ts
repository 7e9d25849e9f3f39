import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';

/** Lets somebody else ask where a part of the screen stands. */
export type Place = RefObject<ComponentRef<typeof View> | null>;

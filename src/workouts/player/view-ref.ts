import type { ComponentRef, RefObject } from 'react';
import type { View } from 'react-native';

export type ViewRef = RefObject<ComponentRef<typeof View> | null>;

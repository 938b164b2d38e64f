/*
 * Defines the general boxes of the kit through `createStack`; only `XStack` adds a style of its
 * own.
 */
import { createStack } from './createStack'

/** A column. */
export const Stack = createStack({ name: 'Stack', base: '' })
export const YStack = createStack({ name: 'YStack', base: '' })
export const XStack = createStack({ name: 'XStack', base: 'flex-direction:row;' })
export const View = createStack({ name: 'View', base: '' })
export const ThemeableStack = createStack({ name: 'ThemeableStack', base: '' })

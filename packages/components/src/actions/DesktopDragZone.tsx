import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'

/** Where a window's bar can be dragged; a phone has no windows, so these are plain boxes. */
export const DesktopDragZoneBox = (props: StackProps) => <Stack {...props} />
export const DesktopDragZoneAbsoluteBar = () => <Stack />

import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'

export const PageBody = (props: StackProps) => <Stack flex={1} {...props} />

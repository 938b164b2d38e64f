import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'

export type BlurViewProps = StackProps & { contentStyle?: StackProps }

/** Blurs what lies beneath it. */
export function BlurView({ contentStyle = { flex: 1 }, children, ...props }: BlurViewProps) {
  return (
    <Stack overflow="hidden" {...props}>
      <Stack backdropFilter="blur(20px)" {...contentStyle}>
        {children}
      </Stack>
    </Stack>
  )
}

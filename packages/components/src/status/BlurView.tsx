import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'

type BlurViewProps = StackProps & { contentStyle?: StackProps }

const veil = 'linear-gradient(color-mix(in srgb, var(--bg) 48%, transparent) 0 0)'

/** Blurs what lies beneath it, under a veil in the theme's colour. */
export function BlurView({ contentStyle = { flex: 1 }, children, ...props }: BlurViewProps) {
  return (
    <Stack overflow="hidden" {...props}>
      <Stack backdropFilter="blur(20px)" backgroundImage={veil} {...contentStyle}>
        {children}
      </Stack>
    </Stack>
  )
}

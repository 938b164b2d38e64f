/*
 * Lays a gradient strip over the left or right edge, opaque at the edge and clear towards the
 * middle. It ignores pointer events, so what lies under it can still be scrolled and pressed.
 */
import { LinearGradient } from '../status/LinearGradient'
import type { StackProps } from '../primitives/createStack'

type GradientMaskProps = Omit<StackProps, 'position'> & { position: 'left' | 'right' }

/** Lets what scrolls sideways fade out at an edge. */
export const GradientMask = ({ position, ...props }: GradientMaskProps) => (
  <LinearGradient
    aria-hidden
    pointerEvents="none"
    position="absolute"
    top={0}
    bottom={0}
    {...(position === 'left' ? { left: 0 } : { right: 0 })}
    width="$8"
    zIndex={1}
    colors={position === 'left' ? ['$bgApp', 'transparent'] : ['transparent', '$bgApp']}
    start={[0, 0.5]}
    end={[1, 0.5]}
    animation="quick"
    {...props}
  />
)

import type { ComponentType, ReactNode } from 'react'
import type { StackProps } from '../primitives/createStack'

type DebugRenderTrackerProps = {
  children: ReactNode
  name?: string
  position?: string
  offsetX?: number
  offsetY?: number
  containerStyle?: StackProps
}

/** Where renderings can be counted while one develops. The app as it is built counts none. */
export const DebugRenderTracker = ({ children }: DebugRenderTrackerProps) => children

export const withDebugRenderTracker = <Props extends object>(Component: ComponentType<Props>) =>
  function Tracked(props: Props) {
    return (
      <DebugRenderTracker>
        <Component {...props} />
      </DebugRenderTracker>
    )
  }

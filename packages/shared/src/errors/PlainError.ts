import type { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import type { ErrorProps } from './ErrorProps'

/** An error as plain data: how it travels in events, states, log lines and answers. */
export type PlainError = ErrorProps & {
  name: string
  message: string
  stack?: string
  className?: EKelvraErrorClassNames
  /** The flow should connect to the device again. */
  reconnect?: boolean
  $isHardwareError?: boolean
}

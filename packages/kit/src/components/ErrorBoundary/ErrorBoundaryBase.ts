import { Component, type ReactNode } from 'react'
import { captureException } from '@shared/errorReporting/errorReporter'

/** Keeps what was thrown while its children were drawn. Who extends it says what stands in their place. */
export abstract class ErrorBoundaryBase<
  Props extends { children?: ReactNode } = { children?: ReactNode },
> extends Component<Props, { error?: unknown }> {
  override state: { error?: unknown } = {}

  static getDerivedStateFromError(error: unknown) {
    return { error }
  }

  override componentDidCatch(error: unknown) {
    captureException(error)
  }
}

/*
 * Guards a component with a React error boundary. An error thrown while drawing below it sets the
 * boundary's state, so the fallback is drawn instead, and the error then goes to the reporter.
 * Nothing resets that state: the content comes back only with a new mount.
 */
import { captureException } from '@shared/errorReporting/errorReporter'
import { Component } from 'react'
import type { ComponentType, ReactNode } from 'react'

class ErrorBoundary extends Component<{ fallback: ReactNode; children: ReactNode }> {
  override state = { hasFailed: false }

  static getDerivedStateFromError() {
    return { hasFailed: true }
  }

  override componentDidCatch(error: unknown) {
    captureException(error)
  }

  override render() {
    return this.state.hasFailed ? this.props.fallback : this.props.children
  }
}

/** When drawing the component fails, that is reported and the fallback stands in its place. */
export function withSentryHOC(Content: ComponentType, Fallback: ComponentType): ComponentType {
  return function Guarded() {
    return (
      <ErrorBoundary fallback={<Fallback />}>
        <Content />
      </ErrorBoundary>
    )
  }
}

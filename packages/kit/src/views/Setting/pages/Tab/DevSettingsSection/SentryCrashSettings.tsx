/*
 * Offers three rows that each cause a different kind of error. The first hands an exception to the
 * reporter, the second empties the state so that the next render throws, and the third returns a
 * rejected promise.
 */
import { useState } from 'react'
import { NotAvailable } from '@platform/ports/NotAvailable'
import { captureException, errorReporter } from '@shared/errorReporting/errorReporter'
import { SectionPressItem } from './SectionPressItem'

type State = { text?: string }

/**
 * Runs while the rows are drawn, so after `setState({})` the error comes from rendering, where a
 * React error boundary can catch it. Boundaries don't catch what a press handler throws.
 */
function readText({ text }: State): string {
  if (!text) throw new Error('The rows have lost their text')
  return text
}

/**
 * Async, so that the error arrives as a rejected promise, the kind that SectionPressItem passes to
 * `tryWithToast`.
 */
const crashNatively = async () => {
  throw new NotAvailable({ facility: 'A native crash' })
}

/** Shows what becomes of errors: a reported one, one while drawing, and one beneath the scripts. */
export function SentryCrashSettings() {
  const [state, setState] = useState<State>({ text: 'Error Boundary' })
  return (
    <>
      <SectionPressItem
        key="SentryCrashTest1"
        icon="SendOutline"
        title="Sentry Crash Test"
        subtitle={errorReporter ? 'Reports an error' : 'Reports nothing: this build names no server for it'}
        onPress={() => captureException(new Error('First error'))}
      />
      <SectionPressItem
        key="SentryCrashTest2"
        icon="SendOutline"
        title={`Sentry Crash Test With  ${readText(state)}`}
        subtitle="The app stops, and offers to start again"
        onPress={() => setState({})}
      />
      <SectionPressItem
        key="SentryCrashTest3"
        icon="SendOutline"
        title="Sentry Native Crash"
        subtitle="Phones only: a browser has nothing native to crash"
        onPress={crashNatively}
      />
    </>
  )
}

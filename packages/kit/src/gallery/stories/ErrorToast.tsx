/*
 * Gives one button to each way of failing, to see which errors bring up a toast. Two tables map a
 * button's label to a function that fails; Failures turns a table into buttons and runs the
 * pressed function through withErrorAutoToast.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Layout } from '@components/gallery/Layout'
import { Button, YStack } from '@components/index'
import { BadAuthError, InvoiceExpiredError, KelvraError, KelvraLocalError } from '@shared/errors'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { wait } from '@shared/helpers/timingHelpers'

/**
 * Returning unknown lets one table hold functions that throw at once and functions that return a
 * rejected promise.
 */
type Variants = Record<string, () => unknown>

const legacyVariants: Variants = {
  // The time in the message makes one press differ from the next, so no two toasts need look
  // alike. No autoToast is passed here.
  error00: () => {
    throw new KelvraLocalError(`原生 new Error 不显示 toast: ${Date.now()}`)
  },
  // Made without options, to be compared with the next entry, which throws the same class and
  // differs only by autoToast.
  error10: () => {
    throw new BadAuthError()
  },
  error11: () => {
    throw new BadAuthError({ autoToast: true })
  },
  // Passes its own message along with autoToast, where the entry before leaves the text to the
  // class.
  error12: () => {
    const message = '自定义 Error 类，显式传入自定义 message，不再使用内置 i18n'
    throw new BadAuthError({ autoToast: true, message })
  },
  error13: () => {
    throw new KelvraError({ autoToast: true, message: '使用基类 new KelvraError + autoToast 显示 toast' })
  },
}

const newVariants: Variants = {
  // Fails a second after the press, so the error arrives as a rejection long after the handler has
  // returned. The next entry rejects without that wait.
  error20: async () => {
    await wait(1000)
    throw new InvoiceExpiredError({ autoToast: true })
  },
  error21: async () => {
    throw new InvoiceExpiredError({ autoToast: true })
  },
  // Where one trades, such a refusal is shown in its place.
  showHyperLiquidVariableErrorToast: () =>
    backgroundApiProxy.serviceDemo.demoHyperLiquidError().catch(errorToastHelpers.toastIfError),
}

/** Each fails. Whether a toast says so is up to the error. */
const Failures = ({ variants }: { variants: Variants }) => (
  <YStack gap="$2">
    {Object.entries(variants).map(([name, fail]) => (
      <Button key={name} onPress={() => errorToastHelpers.withErrorAutoToast(fail).catch(() => undefined)}>
        {name}
      </Button>
    ))}
  </YStack>
)

/**
 * Both groups are passed as ready elements because Failures needs its table as a prop.
 */
export default function ErrorToastGallery() {
  return (
    <Layout
      componentName="ErrorToast"
      getFilePath={() => 'packages/kit/src/gallery/stories/ErrorToast.tsx'}
      elements={[
        { title: 'ErrorToast - Legacy Tests', element: <Failures variants={legacyVariants} /> },
        { title: 'ErrorToast - New UX (Step 2)', element: <Failures variants={newVariants} /> },
      ]}
    />
  )
}

/*
 * Opens a dialog with one button that runs the verification test and shows how it ended. In a
 * browser the test always rejects, so a press leads to the error path.
 */
import { Button, Dialog } from '@components/index'
import { NotAvailable } from '@platform/ports/NotAvailable'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'

/**
 * A plain boolean gives only the outcome; the object form adds a message, and `showTestResult`
 * words the two differently.
 */
type TestResult = boolean | { success: boolean; message: string }

/** The updater of scripts that phones have. A page in a browser gets its scripts with the page. */
const BundleUpdate = {
  // Being async, it rejects instead of throwing at the call, and the `await` in the caller's `try`
  // catches that.
  testVerification: async (): Promise<TestResult> => {
    throw new NotAvailable({ facility: 'Updates of the scripts alone' })
  },
}

const showTestError = errorToastHelpers.toastIfError

export const showTestResult = (result: TestResult) =>
  Dialog.confirm({
    title: 'Test Result',
    description:
      typeof result === 'boolean'
        ? `Result: ${result ? 'Success' : 'Failed'}`
        : `Success: ${result.success}\nMessage: ${result.message}`,
  })

const testVerification = async () => {
  try {
    showTestResult(await BundleUpdate.testVerification())
  } catch (error) {
    showTestError(error)
  }
}

export const showVerificationTestsDialog = () =>
  Dialog.show({
    title: 'Verification Tests',
    showFooter: false,
    renderContent: (
      <Button variant="primary" onPress={testVerification}>
        Test Verification
      </Button>
    ),
  })

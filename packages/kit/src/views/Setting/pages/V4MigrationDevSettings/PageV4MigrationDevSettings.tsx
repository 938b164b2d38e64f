/*
 * Draws a page whose reset button puts the persisted V4 migration state back to its first values
 * and then asks for a restart.
 */
import { useV4migrationPersistAtom } from '@background/states/atoms'
import { Button, Page, Toast } from '@components/index'

const atFirstStart = {
  v4migrationAutoStartDisabled: false,
  v4migrationAutoStartCount: 0,
  downgradeWarningConfirmed: false,
}

export default function PageV4MigrationDevSettings() {
  const [, setV4Migration] = useV4migrationPersistAtom()
  const reset = async () => {
    // The toast waits for this write, so a failed one doesn't announce that it is done.
    await setV4Migration(atFirstStart)
    Toast.message({ title: 'Done, please restart app' })
  }
  return (
    <Page scrollEnabled>
      <Page.Header title="V4MigrationDevSettings" />
      <Page.Body p="$5" gap="$3">
        <Button size="large">use `Clear App Data` instead</Button>
        <Button size="large" onPress={reset}>
          Reset V4 Migration Auto Start Status
        </Button>
      </Page.Body>
    </Page>
  )
}

/*
 * A developer page that shows the state of the app update and leads to the dialogs that simulate
 * its failures. Status and error come from the persisted update state, so they change here once a
 * test has altered it.
 */
import { useIntl } from 'react-intl'
import { useAppUpdatePersistAtom } from '@background/states/atoms'
import { Page } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { SectionPressItem } from '../Tab/DevSettingsSection/SectionPressItem'
import { BundleTestsContent } from './BundleTestsContent'
import { showFailedTestsDialog } from './showFailedTestsDialog'

/** The screens of an update can be seen without one that fails. */
export default function DevAppUpdateModalSettingModal() {
  const { formatMessage, messages } = useIntl()
  const [{ status, errorText }] = useAppUpdatePersistAtom()
  // The error may be a translation id or plain text. Only an id found in the loaded messages is
  // translated; other text shows as it stands.
  const isKnown = errorText !== undefined && errorText in messages
  return (
    <Page scrollEnabled>
      <Page.Header title="App Update" />
      <Page.Body py="$2">
        <ListItem title={status} subtitle={isKnown ? formatMessage({ id: errorText }) : errorText} />
        <SectionPressItem title="Auto Update Failed Tests" onPress={showFailedTestsDialog} />
        <BundleTestsContent />
      </Page.Body>
    </Page>
  )
}

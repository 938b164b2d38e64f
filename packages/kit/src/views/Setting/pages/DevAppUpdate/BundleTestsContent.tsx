/*
 * Offers the row in the developer settings that opens the dialog with the verification tests.
 */
import { SectionPressItem } from '../Tab/DevSettingsSection/SectionPressItem'
import { showVerificationTestsDialog } from './showVerificationTestsDialog'

export const BundleTestsContent = () => (
  <SectionPressItem
    title="Verification Tests"
    subtitle="Phones only: in a browser, scripts come with the page"
    onPress={showVerificationTestsDialog}
  />
)

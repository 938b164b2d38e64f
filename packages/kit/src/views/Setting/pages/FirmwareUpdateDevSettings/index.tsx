import { Page } from '@components/index'
import { forDevelopers } from '@kit/components/DeveloperOnly/forDevelopers'
import { FirmwareUpdateDevSettings } from './FirmwareUpdateDevSettings'

function PageFirmwareUpdateDevSettings() {
  return (
    <Page scrollEnabled>
      <Page.Header title="FirmwareUpdateDevSettings" />
      <Page.Body py="$2">
        <FirmwareUpdateDevSettings />
      </Page.Body>
    </Page>
  )
}

export default forDevelopers(PageFirmwareUpdateDevSettings)

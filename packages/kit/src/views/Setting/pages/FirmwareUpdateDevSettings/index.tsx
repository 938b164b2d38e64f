/*
 * Wraps the firmware update developer settings in a scrollable page with a header and some
 * vertical padding.
 */
import { Page } from '@components/index'
import { FirmwareUpdateDevSettings } from './FirmwareUpdateDevSettings'

export default function PageFirmwareUpdateDevSettings() {
  return (
    <Page scrollEnabled>
      <Page.Header title="FirmwareUpdateDevSettings" />
      <Page.Body py="$2">
        <FirmwareUpdateDevSettings />
      </Page.Body>
    </Page>
  )
}

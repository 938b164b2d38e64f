/*
 * A scrolling page with a translated title that puts DeviceList inside MemberOnly; it keeps no
 * state of its own and passes nothing down.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { DeviceList } from '../account/DeviceList'
import { MemberOnly } from '../account/MemberOnly'

export default function VudadDeviceLimit() {
  return (
    <Page scrollEnabled>
      <Page.Header title={useIntl().formatMessage({ id: ETranslations.vudad_devices })} />
      <Page.Body py="$2">
        <MemberOnly>
          <DeviceList />
        </MemberOnly>
      </Page.Body>
    </Page>
  )
}

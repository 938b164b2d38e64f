/*
 * Shows SetTpslForm as a page of the modal stack, with the market taken from the route's
 * parameters. The form closes by popping the page, and it sits inside the perps provider that its
 * state hooks need.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { PerpsProviderMirror } from '@kit/views/Perp/PerpsProviderMirror'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalPerpRoutes, ModalPerpParamList } from '@shared/routes'
import { SetTpslForm } from './SetTpslForm/SetTpslForm'

/** Where a position is to be closed by itself. */
export default function SetTpslModal() {
  // isMobile defaults to true because usePositionActions pushes this route with only coin,
  // szDecimals and assetId. The form then puts its button into the footer of this Page.
  const {
    coin,
    szDecimals,
    assetId,
    isMobile = true,
  } = useAppRoute<ModalPerpParamList, EModalPerpRoutes.MobileSetTpsl>().params
  const navigation = useAppNavigation()
  return (
    <Page scrollEnabled>
      <Page.Header title={useIntl().formatMessage({ id: ETranslations.perp_tp_sl_position })} />
      <Page.Body px="$5" pb="$5">
        <PerpsProviderMirror>
          <SetTpslForm {...{ coin, szDecimals, assetId, isMobile }} onClose={navigation.pop} />
        </PerpsProviderMirror>
      </Page.Body>
    </Page>
  )
}

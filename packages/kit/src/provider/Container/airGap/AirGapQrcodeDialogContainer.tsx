/*
 * Hears the ExchangeAirGapUR event, shows its message as a code in a dialog and, once the user
 * confirms, scans the reply. The result, or the error as a plain object, goes back through
 * servicePromise to whoever waits under that promiseId. Nothing is drawn in place, but the
 * component has to be mounted for the event to be heard.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useScanAirGapUr, type ScannedUr } from '@kit/hooks/scanQrCode/useScanAirGapUr'
import { askQuestion } from '@kit/utils/askQuestion'
import { EKelvraErrorClassNames, SecureQRCodeDialogCancel } from '@shared/errors'
import { errorHelpers } from '@shared/errors/errorHelpers'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { ETranslations } from '@shared/locale/ETranslations'
import type { Ur } from '@shared/ur/Ur'

/** Shows a message to an air-gap device, and scans what that answers. */
export function AirGapQrcodeDialogContainer() {
  const { formatMessage } = useIntl()
  const scan = useScanAirGapUr()

  const exchange = async (ur: Ur): Promise<ScannedUr> => {
    const { AirGapCode } = await import('./AirGapCode')
    const isSeen = await askQuestion({
      title: formatMessage({ id: ETranslations.air_gap_exchange_title }),
      description: formatMessage({ id: ETranslations.air_gap_exchange_desc }),
      renderContent: <AirGapCode ur={ur} />,
      dismissOnOverlayPress: false,
      onConfirmText: formatMessage({ id: ETranslations.air_gap_scan_answer }),
    })
    // Closing the code ends the whole exchange, whereas leaving the scanner only leads back to the
    // code.
    if (!isSeen) throw new SecureQRCodeDialogCancel()
    try {
      return await scan()
    } catch (error) {
      const className = EKelvraErrorClassNames.KelvraErrorScanQrCodeCancel
      // Any error but a cancelled scan goes on to the event handler, which rejects the waiting
      // promise with it.
      if (!errorHelpers.isErrorByClassName({ error, className })) throw error
      // The device may have missed the message.
      return exchange(ur)
    }
  }
  useAppEvent(EAppEventBusNames.ExchangeAirGapUR, async ({ promiseId: id, ur }) => {
    const { servicePromise } = backgroundApiProxy
    try {
      await servicePromise.resolveCallback({ id, data: await exchange(ur) })
    } catch (error) {
      await servicePromise.rejectCallback({ id, error: errorHelpers.toPlainErrorObject(error) })
    }
  })
  return null
}

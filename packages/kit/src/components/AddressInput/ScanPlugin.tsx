import { useIntl } from 'react-intl'
import { IconButton } from '@components/index'
import { readPayment } from '@kit/hooks/scanQrCode/readPayment'
import { useScanQrCode } from '@kit/hooks/scanQrCode/useScanQrCode'
import { ADDRESS_HANDLER_NAMES } from '@shared/constants/qrCodeHandlers'
import { EInputAddressChangeType } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { AddressInputPluginProps } from './AddressInputPluginProps'

export type ScanPluginProps = AddressInputPluginProps & {
  networkId: string
  /** Told after the address: a payment code says more than that. */
  onScanResult?: (result: QRCodeResult) => void
}

/** Takes the recipient from a QR code. */
export function ScanPlugin(props: ScanPluginProps) {
  const { networkId, onChange, onInputTypeChange, onScanResult, disabled } = props
  const { formatMessage } = useIntl()
  const { start } = useScanQrCode()
  const scan = async () => {
    const result = await start({ handlers: ADDRESS_HANDLER_NAMES }).catch(() => undefined)
    if (!result) return
    const payment = readPayment(result)
    // The whole text of another network's code is refused, which its address alone might not be.
    onChange(payment?.network.id === networkId ? payment.address : result.raw)
    onInputTypeChange?.(EInputAddressChangeType.Scan)
    onScanResult?.(result)
  }
  return (
    <IconButton
      icon="ScanOutline"
      title={formatMessage({ id: ETranslations.send_to_scan_tooltip })}
      variant="tertiary"
      disabled={disabled}
      onPress={scan}
    />
  )
}

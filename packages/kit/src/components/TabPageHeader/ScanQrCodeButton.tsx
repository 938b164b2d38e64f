/*
 * Header button that starts a scan with all parse handlers and leaves acting on the result to the
 * scanner. The account and network active in slot 0 go along as context for it.
 */
import { useIntl } from 'react-intl'
import { HeaderIconButton } from '@components/index'
import { useScanQrCode } from '@kit/hooks/scanQrCode/useScanQrCode'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'

/** Scans a code of any kind, and opens what it leads to. */
export function ScanQrCodeButton() {
  const { formatMessage } = useIntl()
  const { start, PARSE_HANDLER_NAMES } = useScanQrCode()
  const { account, network } = useActiveAccount({ num: 0 }).activeAccount
  // A start that rejects ends quietly here; without the catch it would surface as an unhandled
  // promise rejection.
  return (
    <HeaderIconButton
      icon="ScanOutline"
      title={formatMessage({ id: ETranslations.scan_scan_qr_code })}
      testID="scan-qr-code-button"
      onPress={() =>
        start({ handlers: PARSE_HANDLER_NAMES.all, autoHandleResult: true, account, network }).catch(
          () => undefined,
        )
      }
    />
  )
}

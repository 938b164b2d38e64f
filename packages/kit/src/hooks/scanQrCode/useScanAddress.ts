import { useCallback } from 'react'
import { ADDRESS_HANDLER_NAMES } from '@shared/constants/qrCodeHandlers'
import { readPayment } from './readPayment'
import { useScanQrCode } from './useScanQrCode'

/** For fields that take an address of any network: payment codes have one, too. */
export function useScanAddress(): () => Promise<{ raw: string }> {
  const { start } = useScanQrCode()
  return useCallback(async () => {
    const result = await start({ handlers: ADDRESS_HANDLER_NAMES })
    return { raw: readPayment(result)?.address ?? result.raw }
  }, [start])
}

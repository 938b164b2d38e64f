/*
 * Ties the scan route to its page, which is loaded through a dynamic import.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EScanQrCodeModalPages, type ScanQrCodeParamList } from '@shared/routes'

export const scanQrCodePages = {
  [EScanQrCodeModalPages.ScanQrCodeStack]: page(() => import('./ScanQrCodeModal')),
} satisfies PageTable<ScanQrCodeParamList>

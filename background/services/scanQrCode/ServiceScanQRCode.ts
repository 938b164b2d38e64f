import type { QRCodeResult } from '@shared/types/qrCode'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { QRCodeParseOptions } from './parseQRCode'

/** Tells what a scanned code is. What that takes is loaded with the first scan. */
export class ServiceScanQRCode extends ServiceBase {
  @backgroundMethod()
  async parse(text: string, { handlers = [], ...options }: QRCodeParseOptions = {}): Promise<QRCodeResult> {
    const { parseQRCode } = await import('./parseQRCode')
    return parseQRCode(text, { ...options, handlers, backgroundApi: this.backgroundApi })
  }

  /** Before each scan: what was left of the last message would spoil the next one. */
  @backgroundMethod()
  async resetAnimationData(): Promise<void> {
    const { resetAnimationQrcodeScan } = await import('./handlers/animation')
    resetAnimationQrcodeScan()
  }
}

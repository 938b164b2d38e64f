import { BaseScene, BaseScope, devOnlyData, EScopeName, LogToLocal } from '../base'

class ReadQrCodeScene extends BaseScene {
  @LogToLocal() releaseCamera() {}

  @LogToLocal() readFromCamera(result: unknown) {
    return devOnlyData(result)
  }

  @LogToLocal() readFromLibrary(imageResult: unknown, stringResult: unknown) {
    return devOnlyData({ imageResult, stringResult })
  }
}

class ParseQrCodeScene extends BaseScene {
  /** The type alone: a code may hold the key of a pairing or of a device transfer, or money itself. */
  @LogToLocal() parsedQrCode({ type }: { type: string }) {
    return { parseResult: { type } }
  }
}

export class ScanQrCodeScope extends BaseScope {
  readonly scopeName = EScopeName.scanQrCode
  readonly readQrCode = this.createScene('readQrCode', ReadQrCodeScene)
  readonly parseQrCode = this.createScene('parseQrCode', ParseQrCodeScene)
}

import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { EQRCodeHandlerNames } from '@shared/enums/qrCode'
import { EQRCodeHandlerType } from '@shared/enums/qrCode'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { QRCodeResult } from '@shared/types/qrCode'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { useOpenScanned } from './useOpenScanned'

export type ParseQRCodeOptions = {
  /** What to look for, the first that fits wins. */
  handlers?: readonly EQRCodeHandlerNames[]
  /** Opens what the code leads to. */
  autoHandleResult?: boolean
  /** Who pays, and where the user is. */
  account?: NetworkAccount
  network?: ServerNetwork
  /** For what has no page in the app. */
  defaultHandler?: (text: string) => unknown
  /** Closes the page that scans. */
  popNavigation?: () => Promise<void>
  /** Asked before anything opens. */
  isWanted?: () => boolean
  /** Belongs to an exchange with an air-gap wallet. */
  qrWalletScene?: boolean
}

type ParseQRCode = (text: string, options: ParseQRCodeOptions) => Promise<QRCodeResult>

/** Finds out what a text from a code or a link is. */
export function useParseQRCode(): { parse: ParseQRCode } {
  const open = useOpenScanned()
  const parse = useCallback<ParseQRCode>(
    async (text, { handlers, qrWalletScene, autoHandleResult = false, ...options }) => {
      const { popNavigation, isWanted = () => true, ...context } = options
      const found = await backgroundApiProxy.serviceScanQRCode.parse(text, { handlers, qrWalletScene })
      const isAnimated = found.type === EQRCodeHandlerType.ANIMATION_CODE
      // Of an animated code, the whole message is what was read, and not its last part.
      const result = isAnimated ? { ...found, raw: found.data.fullData ?? text } : found
      const isPart = isAnimated && !found.data.fullData
      if (autoHandleResult && !isPart && isWanted()) {
        await popNavigation?.()
        await open({ result, ...context })
      }
      return result
    },
    [open],
  )
  return { parse }
}

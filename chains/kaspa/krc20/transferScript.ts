import { Script } from '@scure/btc-signer'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'

const { bytesToHex, bytesToText, hexToBytes, utf8ToBytes } = bytesHelpers

/** What indexers of KRC-20 tokens read. Tokens go by their tick, amounts are in the smallest unit. */
export type TokenTransfer = { tick: string; amt: string; to: string }

export const checkIsTick = (text: string): boolean => /^[a-z]{4,6}$/i.test(text)

/** Only the key can spend what is locked by it. The transfer stands where no node runs it. */
export const writeTransferScript = ({
  publicKey,
  transfer: { tick, amt, to },
}: {
  /** X-only. */
  publicKey: string
  transfer: TokenTransfer
}): string =>
  bytesToHex(
    Script.encode([
      hexToBytes(publicKey),
      'CHECKSIG',
      'OP_0',
      'IF',
      utf8ToBytes('kasplex'),
      'OP_0',
      utf8ToBytes(JSON.stringify({ p: 'krc-20', op: 'transfer', tick, amt, to })),
      'ENDIF',
    ]),
  )

export function readTransferScript(script: string): TokenTransfer {
  const text = Script.decode(hexToBytes(script)).at(-2)
  const transfer: unknown = text instanceof Uint8Array ? JSON.parse(bytesToText(text)) : undefined
  if (!isPlainObject(transfer)) throw new KelvraLocalError('Not a transfer of tokens')
  const { tick, amt, to } = transfer
  return { tick: String(tick), amt: String(amt), to: String(to) }
}

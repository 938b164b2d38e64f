import type { KeyringMap } from '../../base/VaultBase'
import { KeyringHardware } from './KeyringHardware'
import { KeyringHd } from './KeyringHd'
import { KeyringImported } from './KeyringImported'
import { KeyringQr } from './KeyringQr'
import { KeyringWatching } from './KeyringWatching'

/** For the whole family: its members share their key code, and differ in their name on devices. */
export const btcKeyringMap: KeyringMap = {
  hd: KeyringHd,
  qr: KeyringQr,
  hw: KeyringHardware,
  imported: KeyringImported,
  watching: KeyringWatching,
  external: KeyringWatching,
}

import { EAddressEncodings } from '../enums/addressEncodings'

const HARDENED = 0x80000000

/** What stands at the end of the names that devices have for scripts, by the path's purpose (BIP-48 to 86, SLIP-25). */
const scripts = {
  48: 'MULTISIG',
  49: 'P2SHWITNESS',
  84: 'WITNESS',
  86: 'TAPROOT',
  10025: 'TAPROOT',
} as const

const hasScript = (purpose: number): purpose is keyof typeof scripts => Object.hasOwn(scripts, purpose)

function getScript([first = 0]: readonly number[]) {
  const purpose = first % HARDENED
  return hasScript(purpose) ? scripts[purpose] : 'ADDRESS'
}

/** How coins at a path are spent. */
export const getScriptType = (address_n: readonly number[] = []) => `SPEND${getScript(address_n)}` as const

/** How a path's address is paid. */
export const getOutputScriptType = (address_n: readonly number[] = []) =>
  `PAYTO${getScript(address_n)}` as const

export type InputScriptType = ReturnType<typeof getScriptType>
export type OutputScriptType = ReturnType<typeof getOutputScriptType>

/** Several keys together are a kind of legacy account. */
export const addressEncodings = {
  SPENDADDRESS: EAddressEncodings.P2PKH,
  SPENDMULTISIG: EAddressEncodings.P2PKH,
  SPENDP2SHWITNESS: EAddressEncodings.P2SH_P2WPKH,
  SPENDWITNESS: EAddressEncodings.P2WPKH,
  SPENDTAPROOT: EAddressEncodings.P2TR,
} as const satisfies Record<InputScriptType, EAddressEncodings>

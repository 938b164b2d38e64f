/*
 * Derives a wallet's address from its public key alone, without asking the network. The key goes
 * into the first data cell, that cell and the fixed contract code become a state init, and the
 * state init's hash is the account's hash. Any change to the code or to the data layout therefore
 * gives other addresses for the same keys.
 */
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { readBagOfCellsText } from '../cells/bagOfCells'
import type { Cell } from '../cells/Cell'
import { CellBuilder } from '../cells/CellBuilder'
import { buildStateInit } from './buildStateInit'
import { writeAddressForms } from './tonAddress'
import type { TonAddressForms } from './tonAddress'

/** Tells several wallets of one key apart; everybody uses this one. */
export const WALLET_ID = 698983191

/**
 * Parsed once when the module loads, so all wallets share this one cell.
 */
const code = readBagOfCellsText(
  'te6ccgECFAEAAtQAART/APSkE/S88sgLAQIBIAIDAgFIBAUE+PKDCNcYINMf0x/THwL4I7vyZO1E0NMf0x/T//QE0VFDuvKhUVG68qIF+QFUEGT5EPKj+AAkpMjLH1JAyx9SMMv/UhD0AMntVPgPAdMHIcAAn2xRkyDXSpbTB9QC+wDoMOAhwAHjACHAAuMAAcADkTDjDQOkyMsfEssfy/8QERITAubQAdDTAyFxsJJfBOAi10nBIJJfBOAC0x8hghBwbHVnvSKCEGRzdHK9sJJfBeAD+kAwIPpEAcjKB8v/ydDtRNCBAUDXIfQEMFyBAQj0Cm+hMbOSXwfgBdM/yCWCEHBsdWe6kjgw4w0DghBkc3RyupJfBuMNBgcCASAICQB4AfoA9AQw+CdvIjBQCqEhvvLgUIIQcGx1Z4MesXCAGFAEywUmzxZY+gIZ9ADLaRfLH1Jgyz8gyYBA+wAGAIpQBIEBCPRZMO1E0IEBQNcgyAHPFvQAye1UAXKwjiOCEGRzdHKDHrFwgBhQBcsFUAPPFiP6AhPLassfyz/JgED7AJJfA+ICASAKCwBZvSQrb2omhAgKBrkPoCGEcNQICEekk30pkQzmkD6f+YN4EoAbeBAUiYcVnzGEAgFYDA0AEbjJftRNDXCx+AA9sp37UTQgQFA1yH0BDACyMoHy//J0AGBAQj0Cm+hMYAIBIA4PABmtznaiaEAga5Drhf/AABmvHfaiaEAQa5DrhY/AAG7SB/oA1NQi+QAFyMoHFcv/ydB3dIAYyMsFywIizxZQBfoCFMtrEszMyXP7AMhAFIEBCPRR8qcCAHCBAQjXGPoA0z/IVCBHgQEI9FHyp4IQbm90ZXB0gBjIywXLAlAGzxZQBPoCFMtqEssfyz/Jc/sAAgBsgQEI1xj6ANM/MFIkgQEI9Fnyp4IQZHN0cnB0gBjIywXLAlAFzxZQA/oCE8tqyx8Syz/Jc/sAAAr0AMntVA==',
)

/** What a wallet begins with. Its address is the hash of it, and the first payment brings it to the network. */
export function createStateInit(publicKey: string): { stateInit: Cell; code: Cell; data: Cell } {
  // The first 32 bits are the payment count that `ClientTon.getWallet` reads back. A 32-byte key
  // makes 32 + 32 + 256 + 1 = 321 bits.
  const data = new CellBuilder()
    .storeUint(0, 32)
    .storeUint(WALLET_ID, 32)
    .storeBytes(bytesHelpers.hexToBytes(publicKey))
    .storeBit(false)
    .build()
  return { stateInit: buildStateInit({ code, data }), code, data }
}

/**
 * Needs the key as hex, and puts the wallet in workchain 0.
 */
export const genAddressFromPublicKey = (publicKey: string): TonAddressForms =>
  writeAddressForms({ workchain: 0, hash: createStateInit(publicKey).stateInit.hash })

/*
 * Stands in for hardware and air-gap devices in tests. Calls that a test gave no answer for fail
 * with an error, so an unplanned request to a device shows up. For air-gap wallets, requests and
 * signatures travel as JSON bytes through the same steps that a scanned code would take.
 */
import { createChainCalls } from '@simulated-device/testing/createDeviceSdk'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { AirGapSdk, HardwareSdk, VaultBackground } from '../base/types'
import { createVaultBackground } from './testVault'

const { bytesToText, utf8ToBytes } = bytesHelpers

const unexpected = async (): Promise<never> => {
  throw new Error('The test expects nobody to ask a device for this')
}
/**
 * The air-gap functions return their result directly, so this one throws at once instead of
 * rejecting.
 */
const unexpectedNow = (): never => {
  throw new Error('The test expects nobody to ask a device for this')
}

/** A test says what its device answers; anything else fails. */
export const createHardwareSdk = (answers: Partial<HardwareSdk>): HardwareSdk => ({
  ...createChainCalls(() => unexpected),
  ...answers,
})

/**
 * Chains are replaced whole: a test that gives eth has to give both of its functions.
 */
export const createAirGapSdk = (chains: Partial<AirGapSdk>): AirGapSdk => ({
  btc: {
    generatePSBT: unexpectedNow,
    parsePSBT: unexpectedNow,
    generateSignRequest: unexpectedNow,
    parseSignature: unexpectedNow,
  },
  eth: { generateSignRequest: unexpectedNow, parseSignature: unexpectedNow },
  sol: { generateSignRequest: unexpectedNow, parseSignature: unexpectedNow },
  tron: { generateSignRequest: unexpectedNow, parseSignature: unexpectedNow },
  ...chains,
})

type AirGapAccounts = { path: string; publicKey?: string; extendedPublicKey?: string }[]

/** A wallet of an air-gap device that has exported these accounts, and signs as the test says. It speaks JSON. */
export function createAirGapServices<Request extends object>({
  accounts,
  answer,
}: {
  accounts: AirGapAccounts
  answer: (request: Request) => { requestId: string; signature: string }
}): Pick<VaultBackground, 'localDb' | 'serviceQrWallet'> {
  const wallet = { xfp: 'f00d--taproot', airGapAccountsInfo: { accounts } } as RefilledWallet
  // What is sent has to survive JSON: a bigint throws, and a Uint8Array comes back as a plain
  // object. The field is named cbor but holds JSON here.
  const write = (data: object) => ({ type: 'json', cbor: utf8ToBytes(JSON.stringify(data)) })
  const read = ({ cbor }: { cbor: Uint8Array }) => JSON.parse(bytesToText(cbor))
  const chain = { generateSignRequest: write, parseSignature: read }
  return {
    localDb: { ...createVaultBackground().localDb, getWallet: async () => wallet },
    serviceQrWallet: {
      getAirGapSdk: async () => createAirGapSdk({ eth: chain, sol: chain, tron: chain }),
      // The request that generateSignRequest wrote is read again, answered by the test and written
      // once more, which is the form that parseSignature reads. Bitcoin isn't among the chains
      // given above, so its functions still throw.
      exchangeAirGapUR: async ({ ur }) => write(answer(read(ur))),
    },
  }
}

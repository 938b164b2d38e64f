/*
 * Turns a site's PSBT into one the account has signed, without sending it. The site's options are
 * read first, then the PSBT is checked against the account and its coins, and only a transaction
 * that passes is put before the user. The signed inputs are finalized at the end unless the site
 * wants to do so itself.
 */
import { web3Errors } from '@bridge/web3Errors'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { formatPsbtHex, parsePsbt, toPsbtNetwork } from '@chains/btc/sdk/psbt'
import { buildSitePsbtTx } from '@chains/btc/transactions/buildSitePsbtTx'
import type { WantedInput } from '@chains/btc/transactions/buildSitePsbtTx'
import { finalizeSigned } from '@chains/btc/transactions/finalizeSigned'
import { readFields } from '@shared/helpers/readFields'
import type { DappRequest } from '@shared/types/dappRequest'
import type { NetworkAccount } from '@shared/types/networkAccount'
import { readOrRefuse } from '../readOrRefuse'

type SignOptions = { wanted?: WantedInput[]; isFinalized: boolean }

const isNumber = (value: unknown): value is number => typeof value === 'number'

/**
 * An address or key that the site leaves out counts as the account's own. One that is given has to
 * match, or the whole request is refused, not just this input.
 */
function readWantedInput(input: unknown, { address, pub = '' }: NetworkAccount): WantedInput {
  const { index, address: ofAddress, publicKey, sighashTypes } = readFields(input)
  if (!isNumber(index)) throw web3Errors.rpc.invalidParams('An input to sign names its index')
  // Taproot leaves out the first byte of a key.
  const isOwnKey = publicKey === undefined || publicKey === pub || publicKey === pub.slice(2)
  if (!isOwnKey || (ofAddress ?? address) !== address) throw web3Errors.provider.unauthorized()
  // `sighashTypes` is set only if the site gave a list, so an absent list stays distinct from an
  // empty one.
  return { index, ...(Array.isArray(sighashTypes) && { sighashTypes: sighashTypes.filter(isNumber) }) }
}

function readOptions(options: unknown, account: NetworkAccount): SignOptions {
  const { toSignInputs, autoFinalized } = readFields(options)
  // Only a literal `false` turns finalizing off. `wanted` stays missing unless the site gave a
  // list.
  return {
    isFinalized: autoFinalized !== false,
    ...(Array.isArray(toSignInputs) && {
      wanted: toSignInputs.map((input) => readWantedInput(input, account)),
    }),
  }
}

/** Gives the PSBT as hex, with the account's signatures. It is the site's to send. */
export async function signSitePsbt({
  backgroundApi: { serviceAccountProfile, serviceDApp, serviceNetwork },
  request,
  account,
  accountId,
  networkId,
  psbtHex,
  options,
}: {
  backgroundApi: BackgroundApi
  request: DappRequest
  account: NetworkAccount
  accountId: string
  networkId: string
  /** Or base64. */
  psbtHex: string
  options: unknown
}): Promise<string> {
  const network = toPsbtNetwork(await serviceNetwork.getNetwork({ networkId }))
  const psbt = parsePsbt(formatPsbtHex(psbtHex))
  const { wanted, isFinalized } = readOptions(options, account)
  const { utxoList: coins = [] } = await serviceAccountProfile.fetchAccountDetails({
    accountId,
    networkId,
    withUTXOList: true,
  })
  // Comes before the page is opened, so a PSBT refused here is never shown to the user.
  const encodedTx = readOrRefuse(() => buildSitePsbtTx({ psbt, network, account, coins, wanted }))
  const { psbtHex: signed = '' } = await serviceDApp.openSignAndSendTransactionModal({
    request,
    encodedTx,
    accountId,
    networkId,
    signOnly: true,
  })
  // Just the inputs meant for this account: in a trade the others may still await another party's
  // signature.
  const indexes = encodedTx.inputsToSign?.map(({ index }) => index) ?? []
  return isFinalized ? finalizeSigned({ psbtHex: signed, indexes }) : signed
}

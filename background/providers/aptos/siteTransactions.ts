import { Deserializer, SignedTransaction, TransactionAuthenticatorEd25519 } from '@aptos-labs/ts-sdk'
import type { AnyRawTransaction } from '@aptos-labs/ts-sdk'
import type { AptosClient, BuilderClient } from '@chains/aptos/client/AptosClient'
import { waitPendingTransaction } from '@chains/aptos/payments/waitPendingTransaction'
import { buildSimpleTransaction } from '@chains/aptos/transactions/buildSimpleTransaction'
import { deserializeTransaction } from '@chains/aptos/transactions/deserializeTransaction'
import type { EncodedTxAptos } from '@chains/aptos/transactions/encodedTx'
import { generateUnsignedTransaction } from '@chains/aptos/transactions/generateUnsignedTransaction'
import { listSigners } from '@chains/aptos/transactions/listSigners'
import { Vault } from '@chains/aptos/Vault'
import { vaultFactory } from '@chains/vaultFactory'
import { InvalidAccount, KelvraInternalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { readOrRefuse } from '../readOrRefuse'
import { readPayload } from './readPayload'

export { getTxid } from '@chains/aptos/transactions/buildSignedTx'
export { readPayloadType } from './readPayload'

// All that needs the chain's library, which is loaded with the first request.

export type SiteAccount = { accountId: string; networkId: string; address: string }

async function getClient(account: Omit<SiteAccount, 'address'>): Promise<AptosClient> {
  const vault = await vaultFactory.getVault(account)
  if (!(vault instanceof Vault)) throw new KelvraInternalError('Not an account of this chain')
  return vault.client
}

/** A node may not know an account that has never paid. Its first payment has the number 0. */
async function getBuilder(account: SiteAccount): Promise<BuilderClient> {
  const client = await getClient(account)
  return {
    getAccount: (address) =>
      client.getAccount(address).catch((error: unknown) => {
        if (error instanceof InvalidAccount) return { sequenceNumber: 0n, authenticationKey: address }
        throw error
      }),
    getExposedFunctions: (query) => client.getExposedFunctions(query),
    getGasPriceEstimation: () => client.getGasPriceEstimation(),
  }
}

const getChainId = ({ networkId }: Pick<SiteAccount, 'networkId'>) =>
  Number(networkHelpers.getNetworkChainId({ networkId }))

const encode = (transaction: AnyRawTransaction): EncodedTxAptos => {
  const { max_gas_amount, gas_unit_price } = transaction.rawTransaction
  return {
    bcsTxn: transaction.bcsToHex().toStringWithoutPrefix(),
    max_gas_amount: max_gas_amount.toString(),
    gas_unit_price: gas_unit_price.toString(),
  }
}

/** Puts a transaction together from what a site wants to call. */
export async function encodeCall({
  account,
  payload,
  ...gas
}: {
  account: SiteAccount
  /** As the page writes it. */
  payload: string
  maxGasAmount?: string
  gasUnitPrice?: string
}): Promise<EncodedTxAptos> {
  const read = readOrRefuse(() => readPayload(payload))
  const client = await getBuilder(account)
  const chainId = getChainId(account)
  return encode(
    await buildSimpleTransaction({ client, chainId, sender: account.address, payload: read, ...gas }),
  )
}

/** Some sites leave out the last byte, which says that nobody else pays the fee. */
function readWhole(bytes: Uint8Array): AnyRawTransaction {
  try {
    return deserializeTransaction(bytes)
  } catch (error) {
    try {
      return deserializeTransaction(Uint8Array.from([...bytes, 0]))
    } catch {
      throw error
    }
  }
}

/** What a site has built itself, and who has to sign it. */
export function readTransaction({ bytes, networkId }: { bytes: Uint8Array; networkId: string }) {
  return readOrRefuse(() => {
    const transaction = readWhole(bytes)
    const { chainId } = transaction.rawTransaction.chain_id
    if (chainId !== getChainId({ networkId })) {
      throw new Error('The transaction is for another chain than the one in use')
    }
    const { rawTransaction, feePayerAddress } = transaction
    return {
      encodedTx: encode(transaction),
      sender: rawTransaction.sender.toStringLong(),
      feePayer: feePayerAddress?.toStringLong(),
      signers: listSigners(transaction),
    }
  })
}

/** Without its fee payer, as it is signed in the end. */
export async function generateTransaction({
  account,
  encodedTx,
}: {
  account: SiteAccount
  encodedTx: EncodedTxAptos
}): Promise<Uint8Array> {
  const [client, chainId] = [await getBuilder(account), getChainId(account)]
  const { rawTransaction } = await generateUnsignedTransaction({ client, chainId, encodedTx })
  return rawTransaction.bcsToBytes()
}

/** Hex, with "0x". */
export function readSignature(rawTx: string): string | undefined {
  const input = new Deserializer(bytesHelpers.hexToBytes(rawTx))
  const { authenticator } = SignedTransaction.deserialize(input)
  return authenticator instanceof TransactionAuthenticatorEd25519
    ? authenticator.signature.toString()
    : undefined
}

/** As the node tells it, once it is in a block. */
export async function fetchPaidTransaction({
  txid,
  account,
}: {
  txid: string
  account: SiteAccount
}): Promise<object> {
  return waitPendingTransaction({ client: await getClient(account), txid })
}

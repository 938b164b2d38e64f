import { AuthInfo } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { CosmosCoin } from './CosmosEncodedTx'
import { readDirectSignDoc, TransactionWrapper } from './TransactionWrapper'

export type CosmosTxFee = {
  amount: CosmosCoin[]
  gas_limit: string
  /** Who pays in the signer's place, and who has allowed that. Only the newer way of signing names them. */
  payer: string
  granter: string
}

export function getFee({ signDoc }: TransactionWrapper): CosmosTxFee {
  if ('msgs' in signDoc) {
    const { amount, gas } = signDoc.fee
    return { amount, gas_limit: gas, payer: '', granter: '' }
  }
  const {
    amount = [],
    gasLimit = 0n,
    payer = '',
    granter = '',
  } = readDirectSignDoc(signDoc).authInfo.fee ?? {}
  return { amount, gas_limit: gasLimit.toString(), payer, granter }
}

export function setFee({ signDoc, msg }: TransactionWrapper, fee: CosmosTxFee): TransactionWrapper {
  const { amount, gas_limit, payer, granter } = fee
  if ('msgs' in signDoc) {
    // What a site names there beside them is signed, too.
    return new TransactionWrapper({ ...signDoc, fee: { ...signDoc.fee, amount, gas: gas_limit } }, msg)
  }
  const { authInfo } = readDirectSignDoc(signDoc)
  const changed = { ...authInfo, fee: { amount, gasLimit: BigInt(gas_limit), payer, granter } }
  const authInfoBytes = bytesHelpers.bytesToHex(AuthInfo.encode(changed).finish())
  return new TransactionWrapper({ ...signDoc, authInfoBytes }, msg)
}

/*
 * Makes history records for tests out of defaults that fit together: 0xA is the owner and signer,
 * and also the sender in the transfers, approvals and calls. Fields that a test passes replace the
 * defaults one level deep, so a nested object has to be given in full.
 */
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx, DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { AssetTransfer } from '../display/actions/getAssetTransfers'

// Records for tests: only what a case is about has to be given.

export const createTransferInfo = (fields: Partial<DecodedTxTransferInfo> = {}): DecodedTxTransferInfo => ({
  from: '0xA',
  to: '0xB',
  amount: '1',
  tokenIdOnNetwork: '',
  icon: 'icon',
  name: 'Ether',
  symbol: 'ETH',
  ...fields,
})

/**
 * Both lists start empty; a case that is about amounts fills them with createTransferInfo.
 */
export const createTransfer = (fields: Partial<AssetTransfer> = {}): DecodedTxAction => ({
  type: EDecodedTxActionType.ASSET_TRANSFER,
  assetTransfer: { from: '0xA', to: '0xB', sends: [], receives: [], ...fields },
})

/**
 * The amount is free text, and isInfiniteAmount stays false whatever it says.
 */
export const createApproval = (amount: string): DecodedTxAction => ({
  type: EDecodedTxActionType.TOKEN_APPROVE,
  tokenApprove: {
    from: '0xA',
    to: '0xToken',
    spender: '0xSpender',
    amount,
    isInfiniteAmount: false,
    tokenIdOnNetwork: '0xToken',
    icon: 'icon',
    name: 'Dollar',
    symbol: 'USDX',
    decimals: 6,
  },
})

export const createFunctionCall = (to = '0xContract'): DecodedTxAction => ({
  type: EDecodedTxActionType.FUNCTION_CALL,
  functionCall: { from: '0xA', to, functionName: 'mint' },
})

export const createDecodedTx = (fields: Partial<DecodedTx> = {}): DecodedTx => ({
  txid: '0xTxid',
  owner: '0xA',
  signer: '0xA',
  nonce: 7,
  actions: [],
  status: EDecodedTxStatus.Confirmed,
  networkId: 'evm--1',
  accountId: 'hd-1--0',
  extraInfo: null,
  ...fields,
})

/**
 * The fields go to the decoded transaction and not to the entry. Each entry has the same id, so a
 * test with several of them has to set the ids itself.
 */
export const createHistoryTx = (fields: Partial<DecodedTx> = {}): AccountHistoryTx => ({
  id: 'entry',
  isLocalCreated: false,
  decodedTx: createDecodedTx(fields),
})

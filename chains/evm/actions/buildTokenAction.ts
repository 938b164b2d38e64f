/*
 * Turns an ERC-20 call into an approval or a transfer action once the token at the called address
 * is known. Both transfer functions end in buildTokenTransferAction; undefined leaves the call to
 * the other readings of buildContractAction.
 */
import type { TransactionDescription } from 'ethers'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { isBetweenOthers } from '../../base/actions/isBetweenOthers'
import { formatValue, InfiniteAmountText } from '../decoder/formatValue'
import { EErc20TxDescriptionName, raisesAllowance } from '../decoder/txDescriptionNames'
import type { ActionContext } from './ActionContext'
import { buildTransferAction } from './buildTransferAction'
import { getShownRecipient } from './getShownRecipient'

type TokenCall = { context: ActionContext; call: TransactionDescription; token: TokenInfo }

/** What a call does with a token that is known; nothing for its other functions. */
export async function buildTokenAction({
  context,
  call,
}: Omit<TokenCall, 'token'>): Promise<DecodedTxAction | undefined> {
  const token = await context.getToken(context.tx.to)
  // Without the token's decimals, units can't be written as an amount. This is also where a call
  // to an NFT collection drops out if no token is known there.
  if (!token) return undefined
  // An approval of 0 is kept, as it sets the allowance to nothing.
  if (call.name === EErc20TxDescriptionName.Approve) return buildApprovalAction({ context, call, token })
  // By none at all, it isn't taken back.
  if (raisesAllowance(call.name) && call.args[1] !== 0n) {
    return buildApprovalAction({ context, call, token })
  }
  if (call.name === EErc20TxDescriptionName.Transfer) {
    // The transfer function names only recipient and units, so the sender goes in front to give
    // the order from, to, units that transferFrom already has.
    return buildTokenTransferAction({ context, token, args: [context.tx.from, ...call.args] })
  }
  if (call.name === EErc20TxDescriptionName.TransferFrom) {
    const [from, to] = call.args.map(String)
    if (isBetweenOthers({ from, to, accountAddress: context.accountAddress })) return undefined
    return buildTokenTransferAction({ context, token, args: call.args })
  }
  return undefined
}

/**
 * The order of args counts, as they are taken by position. Units become an amount by the token's
 * decimals: 1500000 units at 6 decimals are 1.5.
 */
function buildTokenTransferAction({
  context,
  token: { address, logoURI = '', name, symbol, decimals },
  args: [from, to, units],
}: Omit<TokenCall, 'call'> & { args: unknown[] }): DecodedTxAction {
  return buildTransferAction({
    context,
    transfer: {
      from: String(from),
      to: getShownRecipient({ context, to: String(to) }),
      amount: writeAmount({ units: String(units), decimals }),
      tokenIdOnNetwork: address,
      icon: logoURI,
      name,
      symbol,
      isNFT: false,
    },
  })
}

function buildApprovalAction({
  context: { tx },
  call: { args },
  token: { address, logoURI = '', name, symbol, decimals },
}: TokenCall): DecodedTxAction {
  // The flag for an infinite amount compares this text with InfiniteAmountText, so writing the
  // amount in any other way here would break it.
  const amount = formatValue(args[1], decimals)
  return {
    type: EDecodedTxActionType.TOKEN_APPROVE,
    tokenApprove: {
      from: tx.from,
      to: tx.to,
      spender: String(args[0]),
      amount,
      icon: logoURI,
      name,
      symbol,
      decimals,
      tokenIdOnNetwork: address,
      isInfiniteAmount: amount === InfiniteAmountText,
    },
  }
}

/*
 * Turns typed data into a display drawn from tokens that the app looks up by itself. Data bound to
 * another chain is dropped first. What `readPermits` finds becomes approvals, and other data is
 * tried as an exchange order. Both paths yield decoded actions, which the same converters then
 * draw as for a transaction. Both look tokens up through one function that throws for an unknown
 * token, so a description covers everything or doesn't come about.
 */
import {
  convertAddressToSignatureConfirmAddress,
  convertDecodedTxActionsToSignatureConfirmTxDisplayComponents,
  convertDecodedTxActionsToSignatureConfirmTxDisplayTitle,
  convertNetworkToSignatureConfirmNetwork,
} from '@chains/display'
import { askInTime } from '@chains/base/nodes/askInTime'
import { vaultFactory } from '@chains/vaultFactory'
import { swapOrderTypes } from '@shared/constants/swapOrderTypes'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { readFields } from '@shared/helpers/readFields'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { TxDisplay } from '@shared/types/txDisplay'
import { readPermits, type Permit } from './readPermits'

type Asked = { networkId: string; owner: string; data: unknown }
/**
 * Resolves to a token or rejects, so the callers need no branch for a missing one.
 */
type FindToken = (address: string) => Promise<TokenInfo>

/** Each token is asked for, and a site may name any number of them. */
const maxPermits = 20

/** How orders name the native coin, and an owner who receives. */
const nativeCoin = '0xeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeeee'
const ownerReceives = `0x${'0'.repeat(40)}`

/**
 * Anchored at both ends, so that a longer name doesn't pass: `PermitBatchTransferFrom` matches,
 * `PermitWitnessTransferFrom` doesn't, as its witness carries more than the permit.
 */
const plainPermit = /^(Permit(Single|Batch)?|Permit(Batch)?TransferFrom|(Receive|Transfer)WithAuthorization)$/

const describeToken = ({ address, name, symbol, decimals, logoURI = '' }: TokenInfo) => ({
  tokenIdOnNetwork: address,
  name,
  symbol,
  decimals,
  icon: logoURI,
})

/**
 * Makes one approval of each permit, in the order given. A single failed lookup rejects the whole
 * list, so no permit is dropped in silence.
 */
async function describePermits(
  { permits, owner }: { permits: Permit[]; owner: string },
  findToken: FindToken,
): Promise<DecodedTxAction[]> {
  // With 21 permits no token is asked for. The empty list still leaves a display, but with
  // `isKnown` false.
  if (permits.length > maxPermits) return []
  return Promise.all(
    permits.map(async ({ token: to, spender, units, isInfinite: isInfiniteAmount }) => {
      const token = await findToken(to)
      // Units mean nothing without the token's decimals: 1500000 units at 6 decimals are 1.5.
      const amount = writeAmount({ units, decimals: token.decimals })
      const sides = { from: owner, to, spender }
      return {
        type: EDecodedTxActionType.TOKEN_APPROVE,
        tokenApprove: { ...describeToken(token), ...sides, amount, isInfiniteAmount },
      }
    }),
  )
}

/** An order of the exchange's own form. */
async function describeOrder({ owner, data }: Asked, findToken: FindToken): Promise<DecodedTxAction[]> {
  const { message, primaryType } = readFields(data)
  const order = readFields(message)
  // The name alone proves little, so each field of the exchange's form must be there too. Only
  // presence is checked here; an amount that is no whole number makes `BigInt` throw below.
  if (primaryType !== 'Order' || !swapOrderTypes.Order.every(({ name }) => name in order)) return []
  const { sellToken, buyToken, sellAmount, feeAmount, buyAmount, receiver } = order
  const to = receiver === ownerReceives ? owner : String(receiver)
  const describeSide = async (named: unknown, units: bigint): Promise<DecodedTxTransferInfo> => {
    const address = String(named)
    const token = await findToken(address.toLowerCase() === nativeCoin ? '' : address)
    const amount = writeAmount({ units, decimals: token.decimals })
    return { ...describeToken(token), from: owner, to, amount, isNative: token.isNative }
  }
  // The fee is taken in the sold token on top of the amount: 100 units to sell and a fee of 2 show
  // as 102 leaving the owner.
  const [sold, bought] = await Promise.all([
    describeSide(sellToken, BigInt(String(sellAmount)) + BigInt(String(feeAmount))),
    describeSide(buyToken, BigInt(String(buyAmount))),
  ])
  const assetTransfer = { from: owner, to, sends: [sold], receives: [bought] }
  return [{ type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer }]
}

/**
 * What typed data lets somebody take, in the wallet's own words, or only that it does: a server that is silent about a token
 * could call its approval a log-in. Nothing for other data.
 */
export async function describeTypedData(
  asked: Asked,
): Promise<{ display: TxDisplay; isKnown: boolean; isWhole: boolean } | undefined> {
  const { networkId, owner, data } = asked
  const { domain, primaryType } = readFields(data)
  // `BigInt` makes 1, '1' and '0x1' the same chain. Data that names no chain is read as meant for
  // the current one.
  const { chainId } = readFields(domain)
  // There, another token may have the same address.
  const isElsewhere =
    chainId != null && BigInt(String(chainId)) !== BigInt(networkHelpers.getNetworkChainId({ networkId }))
  if (isElsewhere) return undefined
  const findToken = async (address: string) => {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    const token = await vault.getToken(address)
    if (!token) throw new Error('Nobody knows the token')
    return token
  }
  const permits = readPermits(data)
  const isPermit = permits.length > 0
  const describe = () =>
    isPermit ? describePermits({ permits, owner }, findToken) : describeOrder(asked, findToken)
  // An undefined answer counts as nothing described, just like an empty list.
  const actions = (await askInTime(describe)) ?? []
  const isKnown = actions.length > 0
  // A permit goes on even when its tokens couldn't be described, since it still gives something
  // away. Other data without a description ends here.
  if (!isKnown && !isPermit) return undefined
  const decodedTx = { actions, networkId }
  const unsignedTx = { encodedTx: data }
  return {
    display: {
      title:
        isKnown && isPermit
          ? convertDecodedTxActionsToSignatureConfirmTxDisplayTitle({
              decodedTxs: [decodedTx],
              unsignedTxs: [unsignedTx],
            })
          : '',
      components: [
        convertNetworkToSignatureConfirmNetwork({ networkId }),
        convertAddressToSignatureConfirmAddress({ address: owner }),
        { type: EParseTxComponentType.Divider },
        ...convertDecodedTxActionsToSignatureConfirmTxDisplayComponents({ decodedTx, unsignedTx }),
      ],
      alerts: [],
    },
    isKnown,
    isWhole: isKnown && isPermit && plainPermit.test(String(primaryType)),
  }
}

/*
 * Renders the transaction history with sample transactions of many kinds and states, then once
 * loading and once empty. Small builders make the data in layers: move describes one token
 * movement, transfer joins movements into an action, and createTx wraps an action into a history
 * entry. A store made for this story holds a label for one address and is filled before anything
 * renders.
 */
import { createStore } from 'jotai'
import { useMedia, YStack } from '@components/index'
import { TxHistoryListView } from '@kit/components/TxHistoryListView/TxHistoryListView'
import { addressesInfoAtom, ProviderJotaiContextHistoryList } from '@kit/states/jotai/contexts/historyList'
import { EDecodedTxActionType, EDecodedTxStatus, EReplaceTxType } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx, DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import { Layout } from '@components/gallery/Layout'

const networkId = presetNetworksMap.eth.id
const own = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'
const shop = '0xfB6916095ca1df60bB79Ce92cE3Ea74c37c5d359'
const exchange = '0xdbF03B407c01E7cD3CBea99509d93f8DDDC8C6FB'
const hour = 3_600_000
/**
 * 20 May 2025, 12:00 UTC. A fixed moment instead of the clock, so ages given in hours always yield
 * the same dates.
 */
const now = Date.UTC(2025, 4, 20, 12)

/**
 * By default a payment of 0.25 ETH from the own address to the shop. For incoming movements the
 * caller has to turn both from and to around.
 */
const move = (fields: Partial<DecodedTxTransferInfo>): DecodedTxTransferInfo => ({
  from: own,
  to: shop,
  amount: '0.25',
  tokenIdOnNetwork: '',
  icon: '',
  name: 'Ether',
  symbol: 'ETH',
  price: '3241.08',
  ...fields,
})
const dollars = { tokenIdOnNetwork: '0xUSDX', name: 'Example Dollar', symbol: 'USDX', price: '1' }

/**
 * The action's own addresses come from the first send, or from the first receive if nothing is
 * sent. In a swap that makes them those of the outgoing side. At least one movement is required:
 * with two empty lists there is nothing to destructure and it throws.
 */
const transfer = (sends: DecodedTxTransferInfo[], receives: DecodedTxTransferInfo[]): DecodedTxAction => {
  const [{ from, to }] = [...sends, ...receives]
  return { type: EDecodedTxActionType.ASSET_TRANSFER, assetTransfer: { from, to, sends, receives } }
}
/**
 * The amount is 0 although the approval has no limit, so it is isInfiniteAmount that tells the two
 * apart. The token's address is also the target, and the exchange is the one allowed to spend.
 */
const approval: DecodedTxAction = {
  type: EDecodedTxActionType.TOKEN_APPROVE,
  tokenApprove: {
    ...dollars,
    from: own,
    to: '0xUSDX',
    spender: exchange,
    icon: '',
    decimals: 6,
    amount: '0',
    isInfiniteAmount: true,
  },
}
const call: DecodedTxAction = {
  type: EDecodedTxActionType.FUNCTION_CALL,
  functionCall: { from: own, to: shop, functionName: 'claimRewards' },
}

/**
 * The id is made of type and age, so two entries of one type need different ages; hence 26 and
 * 26.5 for two transfers. The age also sets the time: 26.5 hours before noon on 20 May is 09:30
 * UTC on 19 May. Given fields come last and replace the defaults.
 */
const createTx = (
  action: DecodedTxAction,
  hoursAgo: number,
  fields: Partial<DecodedTx> = {},
  replacedType?: EReplaceTxType,
): AccountHistoryTx => ({
  id: `${action.type}-${hoursAgo}`,
  isLocalCreated: true,
  replacedType,
  decodedTx: {
    txid: `0x${hoursAgo}`,
    owner: own,
    signer: own,
    nonce: 1,
    actions: [action],
    status: EDecodedTxStatus.Confirmed,
    networkId,
    accountId: 'hd-1--0',
    extraInfo: null,
    updatedAt: now - hoursAgo * hour,
    totalFeeInNative: '0.00042',
    totalFeeFiatValue: '1.36',
    ...fields,
  },
})

/**
 * Ages up to 4 hours fall on 20 May in UTC and those from 26 on the day before, so the list spans
 * two dates. Fields that belong to the entry and not to its decoded transaction, such as sending
 * and replacedBy, are added by spreading around createTx.
 */
const history = [
  {
    ...createTx(transfer([move({ amount: '3' })], []), 0.5, { status: EDecodedTxStatus.Pending }),
    sending: ESendingState.Lost,
  },
  createTx(transfer([move({})], []), 0, { status: EDecodedTxStatus.Pending }, EReplaceTxType.SpeedUp),
  createTx(transfer([], [move({ ...dollars, from: exchange, to: own, amount: '1250' })]), 2),
  createTx(transfer([move({})], [move({ ...dollars, from: exchange, to: own, amount: '810.27' })]), 3),
  createTx(approval, 4),
  createTx(transfer([move({ amount: '1.5' })], []), 26, { status: EDecodedTxStatus.Failed }),
  {
    ...createTx(transfer([move({ amount: '2' })], []), 26.5, { status: EDecodedTxStatus.Dropped }),
    replacedBy: {},
  },
  createTx(call, 27, { networkLogoURI: '' }),
  createTx(transfer([], [move({ from: shop, to: own, symbol: 'FREE-COINS.example' })]), 28, {
    riskyLevel: 9,
  }),
]

const store = createStore()
// The key must be the network id and the address joined by an underscore, with the address spelled
// just as above. Only the exchange is given a label, so the shop's address shows how an unlabelled
// one looks.
store.set(addressesInfoAtom(), {
  [`${networkId}_${exchange}`]: { label: 'Example Exchange', tip: exchange, type: 'info' },
})

function Demo() {
  // The table layout is for wider screens and is passed to the first list alone. The other two
  // have no data and differ only by isLoading.
  const { gtMd } = useMedia()
  return (
    <ProviderJotaiContextHistoryList store={store}>
      <YStack mx={-20}>
        <TxHistoryListView
          data={history}
          tableLayout={gtMd}
          scrollEnabled={false}
          onPressHistory={() => undefined}
        />
        <TxHistoryListView data={[]} scrollEnabled={false} isLoading />
        <TxHistoryListView data={[]} scrollEnabled={false} />
      </YStack>
    </ProviderJotaiContextHistoryList>
  )
}

const HistoryStory = () => (
  <Layout
    componentName="History"
    getFilePath={() => 'packages/kit/src/gallery/stories/History.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default HistoryStory

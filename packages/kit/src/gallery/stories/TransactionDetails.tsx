/*
 * Shows the detail view of two made-up transactions, a transfer and an approval, beside the
 * controls that go with them: the approval editor, the speed-up action and the switch of Lightning
 * units. Each action is wrapped into a pending transaction of its own while rendering. Nothing is
 * sent: the editor answers with a toast, and speeding up does nothing.
 */
import { useState } from 'react'
import { Button, Toast, XStack, YStack } from '@components/index'
import { showApproveEditor } from '@kit/components/ApproveEditor/showApproveEditor'
import { TxActionsListView } from '@kit/components/TxActionListView/TxActionsListView'
import { SpeedUpAction } from '@kit/components/TxHistoryListView/SpeedUpAction'
import { LightningUnitSwitch } from '@kit/components/UnitSwitch/LightningUnitSwitch'
import { ProviderJotaiContextHistoryList } from '@kit/states/jotai/contexts/historyList'
import { EDecodedTxActionType, EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ELightningUnit } from '@shared/enums/lightningUnit'
import { ETxActionComponentType } from '@shared/enums/txActionComponentType'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import { Layout } from '@components/gallery/Layout'

const { btc, eth } = presetNetworksMap
const from = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'
const to = '0xfB6916095ca1df60bB79Ce92cE3Ea74c37c5d359'
/**
 * Spread into both the sent asset and the approval, so they show the same token.
 */
const token = { name: 'Example Dollar', symbol: 'USDX', tokenIdOnNetwork: '0xUSDX', icon: '' }

/**
 * The first action sends from one address to the other and receives nothing. The second has a
 * limited allowance, with the recipient also acting as the spender.
 */
const actions: DecodedTxAction[] = [
  {
    type: EDecodedTxActionType.ASSET_TRANSFER,
    assetTransfer: { from, to, sends: [{ ...token, from, to, amount: '120.5' }], receives: [] },
  },
  {
    type: EDecodedTxActionType.TOKEN_APPROVE,
    tokenApprove: { ...token, from, to, spender: to, amount: '500', isInfiniteAmount: false, decimals: 6 },
  },
]
/**
 * The action's type doubles as the transaction id, and as the list key further down. That is
 * unique only as long as no two sample actions share a type. Owner and signer are both the sender
 * of the actions.
 */
const createTx = (action: DecodedTxAction): DecodedTx => ({
  txid: action.type,
  owner: from,
  signer: from,
  nonce: 1,
  actions: [action],
  status: EDecodedTxStatus.Pending,
  networkId: eth.id,
  accountId: 'hd-1--0',
  extraInfo: null,
})

/**
 * Opens with the same allowance, symbol and decimals as the approval above, and with a balance of
 * 1250 that is larger than the allowance of 500.
 */
const openEditor = () =>
  showApproveEditor({
    allowance: '500',
    isUnlimited: false,
    tokenDecimals: 6,
    tokenSymbol: 'USDX',
    balanceParsed: '1250',
    // The unlimited flag is checked first, so the allowance text is shown only for a limited
    // approval.
    onSubmit: ({ allowance, isUnlimited }) => Toast.message({ title: isUnlimited ? 'Unlimited' : allowance }),
  })

/**
 * The unit affects the switch alone, as the transactions below don't read it. The speed-up action
 * appears once for Ethereum and once for Bitcoin.
 */
function Demo() {
  const [unit, setUnit] = useState(ELightningUnit.BTC)
  return (
    <ProviderJotaiContextHistoryList>
      <YStack gap="$4">
        <XStack gap="$3" flexWrap="wrap">
          <Button size="small" onPress={openEditor}>
            Edit approval
          </Button>
          {[eth, btc].map(({ id }) => (
            <SpeedUpAction key={id} networkId={id} onSpeedUp={() => undefined} />
          ))}
          <LightningUnitSwitch value={unit} onChange={setUnit} />
        </XStack>
        <YStack mx={-20} gap="$4">
          {actions.map((action) => (
            <TxActionsListView
              key={action.type}
              decodedTx={createTx(action)}
              componentType={ETxActionComponentType.DetailView}
            />
          ))}
        </YStack>
      </YStack>
    </ProviderJotaiContextHistoryList>
  )
}

const TransactionDetailsStory = () => (
  <Layout
    componentName="TransactionDetails"
    getFilePath={() => 'packages/kit/src/gallery/stories/TransactionDetails.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default TransactionDetailsStory

/*
 * Lists Bitcoin stakes in six variants, then two options of which one can be chosen, then a
 * pending indicator. A helper fills in a complete position and takes only the differences, so an
 * entry in the list names just what sets it apart. The chosen option's id lives in the demo's
 * state and reaches the option rows through a context, while a press on a row writes it back.
 */
import { useMemo, useState } from 'react'
import { Stack, YStack } from '@components/index'
import { PendingIndicator } from '@kit/views/Staking/components/PendingIndicator'
import { OptionItem } from '@kit/views/Staking/components/OptionList/OptionItem'
import {
  OptionListContext,
  type OptionRecord,
} from '@kit/views/Staking/components/OptionList/OptionListContext'
import { PortfolioItem } from '@kit/views/Staking/portfolio/PortfolioItem'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { EarnPortfolioItem } from '@shared/types/earn'
import { Layout } from '@components/gallery/Layout'

const { btc } = presetNetworksMap
/**
 * Months count from zero in Date.UTC, so this is 2 May 2026 and the next line is 2 August 2027.
 * Fixed dates keep the entries the same from day to day.
 */
const staked = Date.UTC(2026, 4, 2)
const free = Date.UTC(2027, 7, 2)

/**
 * The spread comes last so that a given field beats the default. A field passed as undefined
 * counts as given: endTime: undefined really removes the date instead of falling back to it.
 */
const describe = (item: Partial<EarnPortfolioItem>): EarnPortfolioItem => ({
  txId: '4a5e1e4baab89f3a32518a88c31bc87f618f76673e2cc77ab2127b7afdeda33b',
  status: 'active',
  amount: '0.0125',
  fiatValue: '1180.4',
  lockBlocks: 64_000,
  isOverflow: false,
  startTime: staked,
  endTime: free,
  ...item,
})

/**
 * Amounts and values keep one price: 1180.4 for 0.0125 and 141648 for 1.5 both come to 94432 a
 * coin. Five entries share the default txId, which is why the rows below are keyed by position.
 */
const positions = [
  describe({
    txId: '',
    status: 'local_pending_activation',
    fiatValue: '',
    lockBlocks: 0,
    endTime: undefined,
  }),
  describe({}),
  describe({ isOverflow: true, amount: '1.5', fiatValue: '141648' }),
  describe({ status: 'withdraw_requested' }),
  describe({ status: 'claimable', startTime: undefined, endTime: undefined }),
  describe({ status: 'claimed', lockBlocks: 0, startTime: undefined, endTime: undefined }),
]

const options: OptionRecord[] = [
  { id: '1', amount: '0.0125', fiatValue: '1180.4', isPending: false },
  { id: '2', amount: '1.5', fiatValue: '141648', isPending: true, endTime: free },
]

const token = {
  info: { address: '', symbol: btc.symbol, name: btc.name, decimals: btc.decimals, isNative: true },
}
/**
 * An extra column drawn from the option itself; the option with id 2 gives "No. 2".
 */
const extraFields = [{ name: 'Order', renderItem: ({ item }: { item: OptionRecord }) => `No. ${item.id}` }]

/** Stakes of Bitcoin in each state, and the choice of one. */
function Demo() {
  // Has to start as the id of an existing option, or no row would match it until the first press.
  const [activeId, setActiveId] = useState('1')
  // Memoized so that the context value stays the same object until the choice changes; a fresh
  // object on each render would make its readers render again for nothing.
  const context = useMemo(() => ({ activeId, extraFields }), [activeId])
  return (
    <YStack gap="$3" mx={-20} maxWidth={480}>
      {positions.map((item, at) => (
        <PortfolioItem key={at} item={item} network={btc} symbol={btc.symbol} />
      ))}
      <OptionListContext value={context}>
        {options.map((item) => (
          <OptionItem
            key={item.id}
            item={item}
            token={token}
            network={{ networkId: btc.id }}
            onPress={() => setActiveId(item.id)}
          />
        ))}
      </OptionListContext>
      <Stack px="$5" alignItems="flex-start">
        <PendingIndicator num={2} />
      </Stack>
    </YStack>
  )
}

const EarnPositionsStory = () => (
  <Layout
    componentName="EarnPositions"
    getFilePath={() => 'packages/kit/src/gallery/stories/EarnPositions.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default EarnPositionsStory

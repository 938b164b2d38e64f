/*
 * Shows the rewards for hardware bought through referrals in two lists: the orders with their
 * count, and the paged reward list with its total. Both draw on the same three records.
 */
import { Stack, YStack } from '@components/index'
import { OrderList } from '@kit/views/ReferFriends/referred/OrderList'
import { HardwareRewardList } from '@kit/views/ReferFriends/rewards/hardware/HardwareRewardList'
import type { HardwareReward } from '@shared/types/referral'
import { Layout } from '@components/gallery/Layout'

const token = {
  address: '0xa0b86991c6218b36c1d19d4a2e9eb0ce3606eb48',
  networkId: 'evm--1',
  name: 'USD Coin',
  symbol: 'USDC',
  decimals: 6,
  logoURI: '',
  isNative: false,
  riskLevel: 0,
}

/**
 * One amount serves as token amount, dollar value and fiat value, which suits a coin worth a
 * dollar. The times carry no zone, and Date reads such strings as local time.
 */
const describe = (orderName: string, createdAt: string, amount: string): HardwareReward => ({
  orderName,
  source: 'Online shop',
  createdAt,
  token,
  amount,
  usdValue: amount,
  fiatValue: amount,
})

/**
 * Newest first, with two on one day and one in the month before. The third has a long name and its
 * source removed, for the row that has to wrap and the row that lacks a field.
 */
const rewards = [
  describe('Order 1042', '2026-03-08T09:20:00', '9.9'),
  describe('Order 1040', '2026-03-08T07:05:00', '14.85'),
  {
    ...describe('Order 998, three devices and two backup cards', '2026-02-27T18:44:00', '41.2'),
    source: undefined,
  },
]

/**
 * A paged result that is finished: the first page is also the whole list, and both loaders resolve
 * without adding to it.
 */
const pages = {
  first: { items: rewards },
  items: rewards,
  isLoading: false,
  run: async () => undefined,
  loadMore: async () => undefined,
  hasMoreFailed: false,
}

/** Hardware sold by invitations, which a local start never has. */
function Demo() {
  // The total is typed by hand and has to equal the sum of the rewards: 9.9 + 14.85 + 41.2 =
  // 65.95.
  return (
    <YStack gap="$8" mx={-20} maxWidth={480}>
      <Stack>
        <OrderList total={rewards.length} items={rewards} />
      </Stack>
      <Stack height={520}>
        <HardwareRewardList pages={pages} total="65.95" />
      </Stack>
    </YStack>
  )
}

const HardwareReferralsStory = () => (
  <Layout
    componentName="HardwareReferrals"
    getFilePath={() => 'packages/kit/src/gallery/stories/HardwareReferrals.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default HardwareReferralsStory

/*
 * Draws a staking provider from one hand-written record in the older format. The same record goes
 * to the frame, the alerts, the portfolio and the rewards, so what they show has to agree within
 * it.
 */
import { AlertSection } from '@kit/views/Staking/firstDetails/AlertSection'
import { PortfolioSection } from '@kit/views/Staking/firstDetails/PortfolioSection'
import { ProtocolDetails } from '@kit/views/Staking/firstDetails/ProtocolDetails'
import { ProtocolRewards } from '@kit/views/Staking/firstDetails/ProtocolRewards'
import type { StakeProtocolDetails } from '@shared/types/earnFirstDetails'
import { Layout } from '@components/gallery/Layout'

const coin = { address: '', symbol: 'BTC', name: 'Bitcoin', decimals: 8, isNative: true }
/**
 * Its address is the key under which both the claimable amounts and the token's own info are filed
 * in the record below. Both use reward.address rather than a literal, so the two maps keep
 * matching if it changes.
 */
const reward = { address: '0x01', symbol: 'RWD', name: 'Reward', decimals: 18, isNative: false }

/**
 * Amounts are decimal strings, while periods are numbers. The unstaking period is counted in
 * seconds: 7 * 86_400 is 604,800, the week that the alert speaks of, so change the two together.
 */
const details: StakeProtocolDetails = {
  provider: {
    name: 'babylon',
    aprWithoutFee: '3.456',
    rewardUnit: 'APR',
    website: 'https://provider.example',
    totalStaked: '1234.567891',
    totalStakedFiatValue: '98765432',
    minStakeAmount: '0.005',
    maxStakeAmount: '50',
    stakingCap: '5000',
    stakingTime: 86_000,
    hasRiskControl: true,
  },
  token: { info: coin, price: '80000' },
  network: { networkId: 'btc--0', name: 'Bitcoin' },
  totalRewardAmount: '0.0012',
  unstakingPeriod: 7 * 86_400,
  active: '0.5',
  pendingInactive: '0.1',
  pendingInactivePeriod: 3,
  rewardNum: { [reward.address]: { claimableNow: '12.5', claimableNext: '0.1' } },
  rewardAssets: { [reward.address]: { info: reward } },
  updateFrequency: '8 h',
  alerts: ['Stakes are paid back a week after you ask for them.'],
  questions: [{ title: { text: 'Who has my coins?' }, description: { text: 'You do, locked for a while.' } }],
}

/** A provider by its older record. */
function Demo() {
  // ProtocolRewards gets the record's fields as separate props, the others get it whole or in
  // part. onClaim stands after the spread, so a field of that name in the record couldn't replace
  // it.
  return (
    <ProtocolDetails details={details}>
      <AlertSection alerts={details.alerts} />
      <PortfolioSection details={details} />
      <ProtocolRewards {...details} onClaim={() => undefined} />
    </ProtocolDetails>
  )
}

const EarnProviderRecordStory = () => (
  <Layout
    componentName="EarnProviderRecord"
    getFilePath={() => 'packages/kit/src/gallery/stories/EarnProviderRecord.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default EarnProviderRecordStory

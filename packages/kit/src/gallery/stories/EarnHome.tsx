/*
 * Shows the Earn home's parts in states set by hand: APR labels, banners, a portfolio, a rebate
 * summary and the notice for a blocked region. Small constants at the top are combined into one
 * investment and one summary, which the demo hands to the views as props. The callbacks that
 * matter write a word into one piece of state, and the text at the bottom prints it, so a press
 * can be seen to arrive. Both mirror providers wrap the whole demo, with the account selector
 * outermost.
 */
import { useState } from 'react'
import { Divider, SizableText, XStack, YStack } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { AprText } from '@kit/views/Earn/components/AprText'
import { BannerV2 } from '@kit/views/Earn/components/BannerV2'
import { EarnBlockedOverview } from '@kit/views/Earn/components/EarnBlockedOverview'
import { EarnProviderMirror } from '@kit/views/Earn/EarnProviderMirror'
import type { EarnPortfolioInvestment } from '@kit/views/Earn/portfolio/EarnPortfolioInvestment'
import { PortfolioTabContent } from '@kit/views/Earn/portfolio/PortfolioTabContent'
import { EarnOverview } from '@kit/views/Staking/investments/EarnOverview'
import image from '@kit/views/Discovery/dashboard/banner/image2.svg'
import { Layout } from '@components/gallery/Layout'

/**
 * The bare case, which the two other entries of the list below spread and extend with aprInfo.
 */
const rate = { aprWithoutFee: '3.5' }
const highlight = { text: '5.20% APR', icon: { icon: 'StarSolid' } }
const deprecated = { text: '3.50% APR' }
/**
 * Three cases: a plain rate, a highlighted rate beside the deprecated one, and a deprecated one
 * with no highlight. The last shows what AprText does when only half of aprInfo is there.
 */
const rates = [rate, { ...rate, aprInfo: { highlight, deprecated } }, { ...rate, aprInfo: { deprecated } }]

/**
 * The network id is written once here and read again for the network constant below, so the two
 * can't drift apart.
 */
const position = {
  accountId: '',
  networkId: 'evm--1',
  provider: 'Lido',
  symbol: 'ETH',
}
const protocol = { providerDetail: { code: 'lido', name: 'Lido' }, vaultName: 'Vault of all' }
const network = { networkId: position.networkId }
const token = { info: { address: '', symbol: 'ETH', name: 'Ether', decimals: 18, isNative: true } }
/**
 * One object shared by the first asset and the airdrop entry. The second asset spreads it and its
 * position to add a vault, which leaves this shared copy unchanged.
 */
const metadata = { position, protocol, network }
/**
 * Used under a reward and under an airdrop alike, so a change here shows in both places.
 */
const claim = { type: 'claim', text: 'Claim', disabled: true }

/** One with all that a server may say, one with as little as it must, and a gift. */
const investment: EarnPortfolioInvestment = {
  key: 'lido',
  totalFiatValue: '12345.6',
  earnings24hFiatValue: '1.2',
  protocol,
  network,
  assets: [
    {
      token,
      metadata,
      deposit: { title: { text: '4.5 ETH' }, description: { text: '$11,250.00' } },
      earnings24h: { title: { text: '+0.0004 ETH' } },
      totalReward: { title: { text: '0.12 ETH' }, description: { text: '$300.00' } },
      assetsStatus: [
        { title: { text: '1 ETH' }, description: { text: 'on its way back' } },
        { title: { text: '0.5 ETH' }, description: { text: 'waits for activation' } },
      ],
      rewardAssets: [{ title: { text: '0.01 ETH' }, description: { text: '$25.00' }, button: claim }],
    },
    {
      token,
      metadata: { ...metadata, position: { ...position, vault: '0x1' } },
      deposit: { title: { text: '0.1 ETH' } },
      earnings24h: { title: { text: '-' } },
    },
  ],
  airdropAssets: [
    {
      token,
      metadata,
      airdropAssets: [
        { title: { text: '3 LDO' }, description: { text: 'a gift' }, button: claim },
        {
          title: { text: '2 LDO' },
          description: { text: 'from 1 January' },
          tooltip: { type: 'text', data: { description: { text: 'They are paid twice a year.' } } },
        },
      ],
    },
  ],
}

/**
 * The badge needs its const assertion: without it the type would widen to string, and the summary
 * is declared without a type that could narrow it.
 */
const summary = {
  alerts: [{ alert: 'Rewards are paid on Fridays.', badge: 'info' as const }],
  icon: { icon: 'CoinsOutline' },
  title: { text: 'Rebates' },
  items: [
    {
      title: { text: '$12.00' },
      description: { text: 'paid so far' },
      button: { type: 'history', text: 'History' },
    },
  ],
}

/** What the local server has no occasion for. */
function Demo() {
  // Holds the name of the last callback that ran. A banner adds its id, so pressing the second one
  // prints "banner 2"; pressing the same thing twice leaves the text as it is.
  const [pressed, setPressed] = useState('')
  // Common to both portfolio tabs below. They differ in two fields only: one has an investment and
  // a failure, the other has neither, which is the empty case.
  const portfolio = { isLoading: false, hasGaps: false, refresh: () => setPressed('refresh') }
  return (
    <HomeAccountSelectorProviderMirror>
      <EarnProviderMirror>
        <YStack gap="$6">
          <XStack gap="$6">
            {rates.map((asset, at) => (
              <AprText key={at} asset={asset} />
            ))}
          </XStack>
          <BannerV2
            data={[
              { id: '1', src: image, title: 'Two lines\\nabout lending' },
              { id: '2', src: image },
            ]}
            onBannerPress={({ id = '' }) => setPressed(`banner ${id}`)}
          />
          <PortfolioTabContent portfolioData={{ ...portfolio, investments: [investment], hasFailed: true }} />
          <Divider />
          <PortfolioTabContent portfolioData={{ ...portfolio, investments: [], hasFailed: false }} />
          <Divider />
          <EarnOverview earnSummary={summary} onHistory={({ filterType }) => setPressed(filterType)} />
          <EarnBlockedOverview
            title={{ text: 'Not available where you are' }}
            description={{ text: 'The law there doesn’t allow it.' }}
            icon={{ icon: 'GlobusOutline' }}
            refresh={() => setPressed('region')}
            refreshing={false}
          />
          <SizableText>{pressed}</SizableText>
        </YStack>
      </EarnProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}

/**
 * Demo is handed over as a component, not as an element, unlike the error toast story. The path is
 * a plain string, so it has to be changed by hand when the file moves.
 */
const EarnHomeStory = () => (
  <Layout
    componentName="EarnHome"
    getFilePath={() => 'packages/kit/src/gallery/stories/EarnHome.tsx'}
    elements={[{ title: '', element: Demo }]}
  />
)

export default EarnHomeStory

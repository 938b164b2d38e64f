/*
 * Lays out the earn home page in one of two forms, decided by the region check. Where earning is
 * allowed, tabs show the products with their questions, and the account's portfolio, under a
 * shared header of overview and banners. Where it is blocked, a notice takes their place, with the
 * portfolio beneath it if there may be deposits. Either form calls `useEarnPortfolio` itself, and
 * only one of them is mounted at a time.
 */
import { useMemo, type ComponentProps } from 'react'
import { useIntl } from 'react-intl'
import {
  ScrollView,
  SizableText,
  Stack,
  Tabs,
  useMedia,
  YStack,
  type TabsTabBarProps,
} from '@components/index'
import { PullToRefresh } from '@kit/components/PullToRefresh/PullToRefresh'
import { TabPageHeader } from '@kit/components/TabPageHeader'
import { useEarnActions } from '@kit/states/jotai/contexts/earn'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { ETranslations } from '@shared/locale/ETranslations'
import { ETabRoutes } from '@shared/routes'
import { BannerV2 } from './components/BannerV2'
import { EarnBlockedOverview } from './components/EarnBlockedOverview'
import { EarnQuestions } from './components/EarnQuestions'
import { Overview } from './components/Overview'
import { ProtocolsTabContent } from './components/ProtocolsTabContent'
import { EARN_PAGE_MAX_WIDTH, EARN_RIGHT_PANEL_WIDTH } from './earnLayout'
import { useBannerInfo } from './home/useBannerInfo'
import { useBlockRegion } from './home/useBlockRegion'
import { useFAQListInfo } from './home/useFAQListInfo'
import { useOpenBanner } from './home/useOpenBanner'
import { PortfolioTabContent } from './portfolio/PortfolioTabContent'
import { useEarnPortfolio } from './portfolio/useEarnPortfolio'
import { withEarnProviders } from './withEarnProviders'

type EarnHomeProps = {
  showHeader?: boolean
  /** "portfolio" opens with what the account has. */
  defaultTab?: string
}

/**
 * Spread into the header and into the content of both tabs, so that their edges line up on wide
 * windows.
 */
const centred = { width: '100%', maxWidth: EARN_PAGE_MAX_WIDTH, alignSelf: 'center' } as const

function HomeTop() {
  const { earnBanners } = useBannerInfo()
  const openBanner = useOpenBanner()
  const { gtMd } = useMedia()
  return (
    <YStack
      {...centred}
      gap="$2"
      pb="$2"
      $gtMd={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' }}
    >
      <Overview />
      {earnBanners.length > 0 && (
        <Stack px="$5" width={gtMd ? 480 : '100%'}>
          <BannerV2 data={earnBanners} onBannerPress={openBanner} />
        </Stack>
      )}
    </YStack>
  )
}

function Questions() {
  const { formatMessage } = useIntl()
  const { faqList } = useFAQListInfo()
  // Without questions the whole column goes, heading included, and the products take the full
  // width.
  if (faqList.length === 0) return null
  return (
    <YStack px="$5" gap="$2" $gtLg={{ width: EARN_RIGHT_PANEL_WIDTH + 40, flexShrink: 0 }}>
      <SizableText role="heading" aria-level={2} size="$headingLg">
        {formatMessage({ id: ETranslations.earn_questions })}
      </SizableText>
      <EarnQuestions questions={faqList} />
    </YStack>
  )
}

/**
 * Both renderers live outside the component so that the tabs get the same functions on every
 * render.
 */
const renderHeader = () => <HomeTop />
const renderTabBar = (bar: TabsTabBarProps) => <Tabs.TabBar {...bar} scrollable />

function HomeTabs({ defaultTab }: Pick<EarnHomeProps, 'defaultTab'>) {
  const { formatMessage } = useIntl()
  const actions = useEarnActions()
  // Read here and not inside the tab, so the data belongs to the whole set of tabs.
  const portfolio = useEarnPortfolio()
  // Tabs are found by name, and the name is translated. The same string must therefore serve as
  // the tab's name and as the initial one, or "portfolio" would match no tab.
  const portfolioName = formatMessage({ id: ETranslations.earn_portfolio })
  // One element serves both tabs, so pulling down in either refreshes the same store.
  // `actions.current` is read at the time of the pull.
  const refreshControl = useMemo(
    () => <PullToRefresh onRefresh={() => actions.current.triggerRefresh()} />,
    [actions],
  )
  // The key makes a new container when `defaultTab` changes, since an initial tab name matters
  // only on mounting. Any value but "portfolio" passes undefined and leaves the choice to the
  // container.
  return (
    <Tabs.Container
      key={defaultTab}
      initialTabName={defaultTab === 'portfolio' ? portfolioName : undefined}
      renderHeader={renderHeader}
      renderTabBar={renderTabBar}
    >
      <Tabs.Tab name={formatMessage({ id: ETranslations.earn_products })}>
        <Tabs.ScrollView refreshControl={refreshControl}>
          <YStack {...centred} py="$5" gap="$8" $gtLg={{ flexDirection: 'row' }}>
            <Stack flexShrink={1} $gtLg={{ flex: 1, minWidth: 0 }}>
              <ProtocolsTabContent />
            </Stack>
            <Questions />
          </YStack>
        </Tabs.ScrollView>
      </Tabs.Tab>
      <Tabs.Tab name={portfolioName}>
        <Tabs.ScrollView refreshControl={refreshControl}>
          <YStack {...centred} px="$5" py="$5">
            <PortfolioTabContent portfolioData={portfolio} />
          </YStack>
        </Tabs.ScrollView>
      </Tabs.Tab>
    </Tabs.Container>
  )
}

/** What was deposited before can still be had back. */
function BlockedHome(notice: ComponentProps<typeof EarnBlockedOverview>) {
  const portfolio = useEarnPortfolio()
  // An empty list proves that nothing is deposited only if loading did not fail. After a failure
  // the portfolio stays on the page, so that a user with deposits is not left with the notice
  // alone.
  if (portfolio.investments.length === 0 && !portfolio.hasFailed) return <EarnBlockedOverview {...notice} />
  return (
    <ScrollView flex={1}>
      <EarnBlockedOverview {...notice} />
      <YStack {...centred} px="$5" py="$5">
        <PortfolioTabContent portfolioData={portfolio} />
      </YStack>
    </ScrollView>
  )
}

function BasicEarnHome({ showHeader = true, defaultTab }: EarnHomeProps) {
  const { blockResult, isFetchingBlockResult, refreshBlockResult } = useBlockRegion()
  // Before the check has answered there is no `blockData`, so the tabs are shown meanwhile.
  const { blockData } = blockResult ?? {}
  // In the blocked form `refresh` and `refreshing` come after the spread and win over fields of
  // the same name in the server's data.
  return (
    <>
      {showHeader && <TabPageHeader sceneName={EAccountSelectorSceneName.home} tabRoute={ETabRoutes.Earn} />}
      {blockData ? (
        <BlockedHome {...blockData} refresh={refreshBlockResult} refreshing={isFetchingBlockResult} />
      ) : (
        <HomeTabs defaultTab={defaultTab} />
      )}
    </>
  )
}

/** What can be earned, and what the account of the wallet's home page has earned. */
export const EarnHomeWithProvider = withEarnProviders(BasicEarnHome)

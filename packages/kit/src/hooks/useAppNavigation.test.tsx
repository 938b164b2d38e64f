import { act, render, screen, waitFor } from '@testing-library/react'
import { useEffect, useState } from 'react'
import { RawIntlProvider } from 'react-intl'
import { beforeEach, expect, test } from 'vitest'
import {
  NavigationContainer,
  rootNavigationRef,
  RootModalNavigator,
  RootStackNavigator,
  TabStackNavigator,
} from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { handleSwapNavigation } from '@kit/routes/handleSwapNavigation'
import { appLocale } from '@shared/locale/appLocale'
import {
  EChainSelectorPages,
  EModalRoutes,
  EModalSettingRoutes,
  EModalSwapRoutes,
  ERootRoutes,
  ETabRoutes,
} from '@shared/routes'
import { useAppNavigation, type AppNavigation } from './useAppNavigation'
import { useAppRoute } from './useAppRoute'
import { useModalExitPrevent } from './useModalExitPrevent'

/** By page; `app` stands outside of all of them. */
const navigations: Record<string, AppNavigation> = {}

function useTold(name: string) {
  const navigation = useAppNavigation()
  useEffect(() => {
    navigations[name] = navigation
  }, [name, navigation])
}

function TestPage() {
  const { name } = useAppRoute()
  useTold(name)
  return <p>{name}</p>
}

/** What the page guards, and what it has heard of that so far. */
const work = { isOver: false, tellPage: (_isOver: boolean): void => undefined }

function GuardedPage() {
  const [isOver, setIsOver] = useState(false)
  useEffect(() => {
    work.tellPage = setIsOver
  }, [])
  useModalExitPrevent({
    shouldPreventRemove: !isOver,
    title: 'Leave now?',
    message: 'Not finished',
    isOver: async () => work.isOver,
  })
  return <TestPage />
}

function Outside() {
  useTold('app')
  return <FullWindowOverlayContainer />
}

const page = (name: string) => ({ name, component: TestPage })
const tabs = [ETabRoutes.Home, ETabRoutes.Swap].map((name) => ({
  name,
  tabBarIcon: () => 'WalletOutline' as const,
  translationId: name,
  children: [page(`${name}Page`)],
}))
const { SettingListModal, SettingCurrencyModal, SettingCustomRPC } = EModalSettingRoutes
const modals = [
  {
    name: EModalRoutes.SettingModal,
    children: [
      page(SettingListModal),
      page(SettingCurrencyModal),
      { name: SettingCustomRPC, component: GuardedPage },
    ],
  },
  { name: EModalRoutes.ChainSelectorModal, children: [page(EChainSelectorPages.ChainSelector)] },
  { name: EModalRoutes.SwapModal, children: [page(EModalSwapRoutes.SwapMainLand), page('Next')] },
]
const Tabs = () => <TabStackNavigator config={tabs} />
const Modals = () => <RootModalNavigator config={modals} />

/** The page that can be reached. */
const seen = () =>
  [...document.querySelectorAll('p')]
    .filter((text) => !text.closest('[inert]'))
    .map((text) => text.textContent)
    .join()

const go = async (step: () => void) => {
  await act(async () => step())
  return seen()
}

beforeEach(async () => {
  // Nothing moves here, so whatever leaves is gone at once.
  Element.prototype.getAnimations ??= () => []
  render(
    <RawIntlProvider value={appLocale.intl}>
      <NavigationContainer>
        <RootStackNavigator
          config={[
            { name: ERootRoutes.Main, component: Tabs },
            { name: ERootRoutes.Modal, component: Modals, type: 'modal' },
          ]}
        />
        <Outside />
      </NavigationContainer>
    </RawIntlProvider>,
  )
  await act(async () => undefined)
})

const countAreas = () => rootNavigationRef.getRootState()?.routes.length

const openSettings = (screen: EModalSettingRoutes.SettingListModal | EModalSettingRoutes.SettingCustomRPC) =>
  go(() => navigations.HomePage.pushModal(EModalRoutes.SettingModal, { screen }))

test('pages and modal stacks open over each other and close one by one', async () => {
  expect(await openSettings(SettingListModal)).toBe(SettingListModal)
  expect(await go(() => navigations[SettingListModal].push(SettingCurrencyModal))).toBe(SettingCurrencyModal)

  const openChains = () =>
    navigations[SettingCurrencyModal].pushModal(EModalRoutes.ChainSelectorModal, {
      screen: EChainSelectorPages.ChainSelector,
    })
  expect(await go(openChains)).toBe(EChainSelectorPages.ChainSelector)
  // The opener closes what it opened, and then its own stack.
  expect(await go(() => navigations[SettingCurrencyModal].popStack())).toBe(SettingCurrencyModal)
  expect(await go(() => navigations[SettingCurrencyModal].popStack())).toBe('HomePage')

  await openSettings(SettingListModal)
  await go(() => navigations[SettingListModal].replace(SettingCurrencyModal))
  expect(await go(() => navigations[SettingCurrencyModal].pop())).toBe('HomePage')
})

test('a page that ends its work when the user has left it closes no other, and opens none', async () => {
  await openSettings(SettingListModal)
  await go(() => navigations[SettingListModal].push(SettingCurrencyModal))
  const { pop, popStack, push, replace, isClosed } = navigations[SettingCurrencyModal]
  const lateSteps = [pop, popStack, () => push(SettingCustomRPC), () => replace(SettingCustomRPC)]
  expect(isClosed()).toBe(false)
  expect(await go(pop)).toBe(SettingListModal)
  expect(isClosed()).toBe(true)
  for (const step of lateSteps) expect(await go(step)).toBe(SettingListModal)

  await go(() => navigations[SettingListModal].popStack())
  await openSettings(SettingListModal)
  for (const step of lateSteps) expect(await go(step)).toBe(SettingListModal)
})

test('a tab is shown from anywhere, with nothing over it', async () => {
  await openSettings(SettingListModal)
  expect(await go(() => navigations.app.switchTab(ETabRoutes.Swap))).toBe('SwapPage')
  expect(countAreas()).toBe(1)
})

test('a page that must not be left by mistake asks before', async () => {
  await openSettings(SettingCustomRPC)
  await go(() => navigations[SettingCustomRPC].popStack())
  expect(countAreas()).toBe(2)
  expect(screen.getByText('Leave now?')).toBeDefined()
  await go(() => screen.getByText('Confirm').click())
  expect(countAreas()).toBe(1)
})

test('nobody is asked about work that is over, where the question would cover how it ended', async () => {
  await openSettings(SettingCustomRPC)
  await go(() => navigations[SettingCustomRPC].popStack())
  await go(() => work.tellPage(true))
  await waitFor(() => expect(screen.queryByText('Leave now?')).toBeNull())

  await go(() => work.tellPage(false))
  work.isOver = true
  await go(() => navigations[SettingCustomRPC].popStack())
  expect(screen.queryByText('Leave now?')).toBeNull()
  expect(countAreas()).toBe(1)
})

test('the swap pages are found among the open ones', async () => {
  const look = () => {
    let found: object = {}
    handleSwapNavigation((facts) => (found = facts))
    return found
  }
  await go(() => navigations.app.switchTab(ETabRoutes.Swap))
  expect(look()).toEqual({
    isInSwapTab: true,
    hasModal: false,
    isHasSwapModal: false,
    isSwapModalOnTheTop: false,
  })
  await go(() => navigations.app.pushModal(EModalRoutes.SwapModal, { screen: EModalSwapRoutes.SwapMainLand }))
  expect(look()).toMatchObject({ hasModal: true, isHasSwapModal: true, isSwapModalOnTheTop: true })
  await go(() => navigations[EModalSwapRoutes.SwapMainLand].push('Next'))
  expect(look()).toMatchObject({ isHasSwapModal: true, isSwapModalOnTheTop: false })
})

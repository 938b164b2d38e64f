import { getPathFromState, useNavigation } from '@react-navigation/native'
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { useState, type ComponentProps, type ReactNode } from 'react'
import { RawIntlProvider } from 'react-intl'
import { beforeEach, expect, test, vi } from 'vitest'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { wait } from '@shared/helpers/timingHelpers'
import { appSingletons } from '@shared/singletons/appSingletons'
import { useInTabDialog } from '../dialog/useInPageDialog'
import { Page } from '../page/Page'
import { NavigationContainer } from './NavigationContainer'
import type { PageNavigation } from './PageOptions'
import { RootModalNavigator } from './RootModalNavigator'
import { RootStackNavigator } from './RootStackNavigator'
import type { ModalFlowNavigatorConfig, RootStackNavigatorConfig } from './routeConfigs'
import { useOnRouterChange } from './routerEvents'
import { TabStackNavigator } from './tabs/TabStackNavigator'

beforeEach(() => {
  // Nothing moves here, so whatever leaves is gone at once.
  Element.prototype.getAnimations ??= () => []
})

const show = async (pages: ReactNode, linking?: ComponentProps<typeof NavigationContainer>['linking']) => {
  render(
    <RawIntlProvider value={appLocale.intl}>
      <NavigationContainer linking={linking}>{pages}</NavigationContainer>
    </RawIntlProvider>,
  )
  await act(async () => undefined)
}

/** As code does that can't import the navigation. */
const navigate = (name: string, params?: object) =>
  act(async () => appSingletons.$navigationRef?.current?.navigate(name, params))

const goBack = () => act(async () => appSingletons.$navigationRef?.current?.dispatch({ type: 'GO_BACK' }))

/** What can be reached: the top of each stack. */
const seen = () =>
  [...document.querySelectorAll('p')]
    .filter((text) => !text.closest('[inert]'))
    .map((text) => text.textContent)

const First = () => <p>first</p>
const Second = () => <p>second</p>
const Third = () => <p>third</p>

test.each<[string, RootStackNavigatorConfig[], string]>([
  [
    'the first area',
    [
      { name: 'a', component: First },
      { name: 'b', component: Second },
    ],
    'first',
  ],
  [
    'the first of those marked',
    [
      { name: 'a', component: First },
      { name: 'b', component: Second, initialRoute: true },
      { name: 'c', component: Third, initialRoute: true },
    ],
    'second',
  ],
  [
    'an area that is in use',
    [
      { name: 'a', component: First, initialRoute: true, disable: true },
      { name: 'b', component: Second },
    ],
    'second',
  ],
])('the app starts on %s', async (_, config, expected) => {
  await show(<RootStackNavigator config={config} />)
  expect(seen()).toEqual([expected])
})

const openModal = async (children: ModalFlowNavigatorConfig[]) => {
  const Modals = () => <RootModalNavigator config={[{ name: 'Flow', children }]} />
  await show(
    <RootStackNavigator
      config={[
        { name: 'main', component: First },
        { name: 'modal', component: Modals, type: 'modal' },
      ]}
    />,
  )
  await navigate('modal', { screen: 'Flow' })
}
const press = (element: HTMLElement) => act(async () => void fireEvent.click(element))
const pressBeside = () => press(screen.getByTestId('modal-backdrop'))

test.each([
  [true, 'second'],
  [false, 'first'],
])('a press beside a modal goes back one page: %s', async (shouldPopOnClickBackdrop, expected) => {
  await openModal([
    { name: 'Second', component: Second },
    { name: 'Third', component: Third, shouldPopOnClickBackdrop },
  ])
  await navigate('Third')
  expect(seen()).toEqual(['third'])
  await pressBeside()
  expect(seen()).toEqual([expected])
})

test('a locked page holds its modal, also under the next page, until code unlocks or closes it', async () => {
  function Locked() {
    const { setOptions, goBack } = useNavigation<PageNavigation>()
    return (
      <>
        <p>locked</p>
        <button onClick={() => setOptions({ disableClose: true })}>lock</button>
        <button onClick={() => setOptions({ disableClose: false })}>unlock</button>
        <button onClick={goBack}>close</button>
      </>
    )
  }
  await openModal([
    { name: 'Locked', component: Locked, allowDisableClose: true, disableClose: true },
    { name: 'Third', component: Third, disableClose: true },
  ])
  await pressBeside()
  expect(seen()).toEqual(['locked'])
  expect(screen.queryByTestId('nav-header-close')).toBeNull()

  await navigate('Third')
  expect(screen.queryByTestId('nav-header-back')).toBeNull()
  await press(screen.getByText('unlock'))
  await press(screen.getByTestId('nav-header-back'))
  expect(seen()).toEqual(['locked'])

  await press(screen.getByText('lock'))
  await press(screen.getByText('close'))
  expect(seen()).toEqual(['first'])
})

test('a page tells once that it is closed, and how', async () => {
  const told: unknown[] = []
  const Sending = () => (
    <Page onUnmounted={() => told.push('unmounted')} onClose={(extra) => told.push(extra)}>
      <Page.Footer onConfirm={(close) => close({ flag: 'sent' })} />
    </Page>
  )
  await openModal([{ name: 'Sending', component: Sending }])
  await press(screen.getByTestId('page-footer-confirm'))
  expect(told).toEqual(['unmounted', { flag: 'sent' }])

  await navigate('modal', { screen: 'Flow' })
  await press(screen.getByTestId('nav-header-close'))
  expect(told.slice(2)).toEqual(['unmounted', undefined])
})

test('a tab keeps its pages, and a second press on it leads back to the first', async () => {
  const tab = (name: string, children: ModalFlowNavigatorConfig[]) => ({
    name,
    tabBarIcon: () => 'WalletOutline' as const,
    translationId: name,
    children,
  })
  const pages = vi.fn()
  function Watcher() {
    useOnRouterChange((state) => pages(state?.index))
    return null
  }
  await show(
    <>
      <Watcher />
      <TabStackNavigator
        config={[
          tab('Wallet', [
            { name: 'First', component: First },
            { name: 'Second', component: Second },
          ]),
          tab('Rewards', [{ name: 'Third', component: Third }]),
        ]}
      />
    </>,
  )
  expect(pages).toHaveBeenLastCalledWith(0)
  const [wallet, rewards] = screen.getAllByRole('tab')
  await navigate('Second')
  await press(rewards)
  expect(seen()).toEqual(['third'])
  expect(pages).toHaveBeenLastCalledWith(1)
  await press(wallet)
  expect(seen()).toEqual(['second'])
  await press(wallet)
  expect(seen()).toEqual(['first'])

  await act(async () => appEventBus.emit(EAppEventBusNames.HideTabBar, true))
  expect(screen.queryByRole('tablist')).toBeNull()
  await act(async () => appEventBus.emit(EAppEventBusNames.HideTabBar, false))
})

/** The titles of the dialogs that can be reached. */
const asked = () =>
  screen
    .queryAllByRole('dialog', { hidden: true })
    .filter((dialog) => !dialog.closest('[inert]'))
    .map((dialog) => dialog.querySelector('h2, [role=heading]')?.textContent)

test('a dialog of a page leaves the tab bar free, and is covered, seen again and closed with its page', async () => {
  const onClose = vi.fn()
  function Asking() {
    const dialog = useInTabDialog()
    return <button onClick={() => dialog.show({ title: 'Sure?', onClose })}>ask</button>
  }
  const tab = (name: string, children: ModalFlowNavigatorConfig[]) => ({
    name,
    tabBarIcon: () => 'WalletOutline' as const,
    translationId: name,
    freezeOnBlur: true,
    children,
  })
  const Tabs = () => (
    <TabStackNavigator
      config={[
        tab('Wallet', [
          { name: 'First', component: First },
          { name: 'Asking', component: Asking },
          { name: 'Second', component: Second },
        ]),
        tab('Rewards', [{ name: 'Third', component: Third }]),
      ]}
    />
  )
  await show(
    <RootStackNavigator
      config={[
        { name: 'main', component: Tabs },
        { name: 'onboarding', component: Asking, type: 'onboarding' },
      ]}
    />,
  )
  const [wallet, rewards] = screen.getAllByRole('tab')
  await navigate('Asking')
  await press(screen.getByText('ask'))
  expect(asked()).toEqual(['Sure?'])
  expect([screen.getByText('ask'), wallet].map((box) => Boolean(box.closest('[inert]')))).toEqual([
    true,
    false,
  ])
  await press(rewards)
  await act(() => wait(20))
  expect(asked()).toEqual([])
  await press(wallet)
  expect(asked()).toEqual(['Sure?'])
  await navigate('Second')
  expect(asked()).toEqual([])
  expect(onClose).not.toHaveBeenCalled()

  await navigate('onboarding')
  await press(screen.getAllByText('ask').at(-1) ?? document.body)
  expect(asked()).toEqual(['Sure?'])
  await goBack()
  expect(asked()).toEqual([])
  await goBack()
  expect(asked()).toEqual(['Sure?'])
  await goBack()
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(2))
})

const threeTabs = [First, Second, Third].map((component) => ({
  name: `${component.name} tab`,
  tabBarIcon: () => 'WalletOutline' as const,
  translationId: component.name,
  children: [{ name: component.name, component }],
}))

test('Back leads to the tab one came from', async () => {
  await show(<TabStackNavigator config={threeTabs} />)
  for (const name of ['Third tab', 'Second tab']) await press(screen.getByTestId(`tab-${name}`))
  await goBack()
  expect(seen()).toEqual(['third'])
  await goBack()
  expect(seen()).toEqual(['first'])
})

test('whoever stands in a tab that is taken away lands on the first', async () => {
  function Tabs() {
    const [count, setCount] = useState(3)
    return (
      <>
        <button onClick={() => setCount(2)}>take away</button>
        <TabStackNavigator config={threeTabs.slice(0, count)} />
      </>
    )
  }
  await show(<Tabs />)
  for (const name of ['Second tab', 'Third tab']) await press(screen.getByTestId(`tab-${name}`))
  expect(seen()).toEqual(['third'])
  await press(screen.getByText('take away'))
  expect(seen()).toEqual(['first'])
})

test('what pages hand to each other stays out of the address', async () => {
  await show(
    <RootStackNavigator
      config={[
        { name: 'main', component: First },
        { name: 'onboarding', component: Second },
      ]}
    />,
    { prefixes: [], config: { screens: { main: '' } }, getPathFromState },
  )
  await navigate('onboarding', { mnemonic: 'abandon ability' })
  expect(seen()).toEqual(['second'])
  expect(window.location.href).toMatch(/\/onboarding$/)
})

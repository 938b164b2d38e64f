/*
 * Feeds links through the app's real router config and compares the pages they open, from the
 * lowest to the topmost. Each page is written as its name, followed by its parameters as JSON if
 * it has any, so a case checks the nesting, the way back and the parsed parameters at once.
 */
import type { getStateFromPath } from '@react-navigation/native'
import { renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { useRouterConfig } from './useRouterConfig'

/** What is open, from the lowest to the topmost page. */
const listPages = (state: ReturnType<typeof getStateFromPath>): string[] =>
  state?.routes.flatMap(({ name, params, state: inner }) =>
    inner ? listPages(inner) : `${name}${params ? JSON.stringify(params) : ''}`,
  ) ?? []

// Queries are dropped before the path is matched: `?code=EF34GH` doesn't replace the code AB12CD
// from the path, and `isNative` doesn't reach the page. An empty list means that the link opens
// nothing.
test.each([
  ['/', ['TabHome']],
  [
    '/url-account/evm--1/0xAb?screen=TabHome&x=1',
    ['TabHome', 'TabHomeUrlAccountLanding{"networkId":"evm--1","address":"0xAb"}'],
  ],
  ['/r/AB12CD/app/perps?code=EF34GH', ['TabHome', 'TabHomeReferralLanding{"code":"AB12CD","page":"perps"}']],
  ['/r/AB12CD/app', ['TabHome', 'TabHomeReferralLandingWithoutPage{"code":"AB12CD"}']],
  ['/r/AB12CD', ['TabHome', 'TabHomeReferralLandingCodeOnly{"code":"AB12CD"}']],
  ['/modal/SettingModal', ['main', 'SettingListModal']],
  ['/reward-center', ['main', 'RewardCenter']],
  ['/gallery/Button', ['Components', 'ButtonGallery']],
  [
    '/market/token/eth/0xAb?isNative=true',
    ['Home', 'TabMarket', 'MarketDetailV2{"network":"eth","tokenAddress":"0xAb"}'],
  ],
  ['/market/token/eth/?isNative=true', ['Home', 'TabMarket', 'MarketDetailV2{"network":"eth"}']],
  ['/earn', ['Home', 'EarnHome']],
  [
    '/earn/eth/USDC/morpho',
    ['Home', 'EarnHome', 'EarnProtocolDetailsShare{"network":"eth","symbol":"USDC","provider":"morpho"}'],
  ],
  // Pages without an address can't be opened by a link.
  ['/modal/SendModal/SendDataInput', []],
  ['/TabHomeUrlAccountPage', []],
])('%s opens %o', (link, expected) => {
  // The config comes from a hook, so it needs a render even though only its linking is used.
  const { result } = renderHook(useRouterConfig)
  const { linking } = result.current.containerProps
  expect(listPages(linking.getStateFromPath?.(link, linking.config))).toEqual(expected)
})

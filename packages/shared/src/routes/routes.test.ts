/*
 * Checks rules about routes that the types alone don't enforce: page names of one stack must
 * differ although they come from several enums. It also checks that a flat list of screens is
 * turned into nested parameters, and that a secret stays behind its handle until it is dropped.
 */
import { expect, test } from 'vitest'
import * as routes from './index'

const { EModalAssetDetailRoutes, EModalRoutes, EModalSignatureConfirmRoutes, ERootRoutes, ETabHomeRoutes } =
  routes

/**
 * Enums spread whole bring in new members by themselves; names listed singly, such as `TxConfirm`,
 * must be added by hand.
 */
const stacks: Record<string, string[]> = {
  main: [
    ...Object.values(routes.EModalAssetListRoutes),
    ...Object.values(EModalAssetDetailRoutes),
    ...Object.values(routes.EModalRewardCenterRoutes),
    ETabHomeRoutes.TabHomeUrlAccountPage,
  ],
  send: [
    ...Object.values(routes.EModalSendRoutes),
    EModalSignatureConfirmRoutes.TxConfirm,
    EModalSignatureConfirmRoutes.LnurlPayRequest,
    EModalSignatureConfirmRoutes.LnurlWithdraw,
    EModalSignatureConfirmRoutes.LnurlAuth,
  ],
  discovery: [...Object.values(routes.ETabDiscoveryRoutes), ...Object.values(routes.ETabEarnRoutes)],
  developer: [
    ...Object.values(routes.ETabDeveloperRoutes),
    // The list stands in both enums and is one page.
    ...Object.values(routes.EGalleryRoutes).filter((name) => name !== routes.EGalleryRoutes.Components),
  ],
}

test.each(Object.entries(stacks))('no two pages of the %s stack share a name', (_, names) => {
  // `indexOf` gives the first position, so only repeats remain: in ['a', 'b', 'a'] the name at
  // index 2 is first found at 0.
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([])
})

test("the developer tab's gallery is the gallery's list", () => {
  expect(Object.entries(routes.ETabDeveloperRoutes)).toContainEqual([
    'ComponentsGallery',
    routes.EGalleryRoutes.Components,
  ])
  // An exact count, so adding a member to the enum fails here until the number is changed too.
  expect(Object.keys(routes.ETabDeveloperRoutes)).toHaveLength(6)
})

test('a list of screens becomes nested parameters', () => {
  const { screen, params } = routes.buildModalRouteParams({
    screens: [
      ERootRoutes.Modal,
      EModalRoutes.SignatureConfirmModal,
      EModalSignatureConfirmRoutes.TxConfirmFromDApp,
    ],
    routeParams: { query: '{}' },
  })
  // The annotation lets the type checker confirm that the expected shape is one the root navigator
  // accepts.
  const typed: routes.RootParamList[routes.ERootRoutes.Modal] = {
    screen: EModalRoutes.SignatureConfirmModal,
    params: { screen: EModalSignatureConfirmRoutes.TxConfirmFromDApp, params: { query: '{}' } },
  }
  expect(screen).toBe('modal')
  expect(params).toEqual(typed)
})

test('a secret is found by its handle until it is dropped', () => {
  // The same text twice must give two handles, or dropping the first would lose the second as
  // well.
  const [first, second] = ['abandon ability', 'abandon ability'].map(routes.pageSecrets.keep)
  expect(first).not.toBe(second)
  expect(first).not.toContain('abandon')
  routes.pageSecrets.drop(first)
  expect(routes.pageSecrets.read(first)).toBeUndefined()
  expect(routes.pageSecrets.read(second)).toBe('abandon ability')
  routes.pageSecrets.drop(second)
})

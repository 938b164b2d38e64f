/*
 * Drives the earn pages of a running app and rewrites chosen server answers on their way to the
 * page. One route handler looks each request up in `changes`, so a step first sets an entry and
 * then opens, reloads or presses whatever asks for it. Setting a path again replaces its change,
 * while the other entries stay for the rest of the test. `told` keeps what the page sent on the
 * changed paths, so that the signed check-in can be looked at afterwards.
 */
import { expect, test } from 'vitest'
import type { EarnAirdropDetail, EarnPortfolioItem } from '@shared/types/earn'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp({ hasExchange: true, hasEarn: true })

const text = (words: string) => ({ text: words })

/**
 * The first shows a lock of 64,000 blocks, the second has none and is there for its status.
 */
const positions: Partial<EarnPortfolioItem>[] = [
  { txId: '1', status: 'active', amount: '0.5', fiatValue: '50', lockBlocks: 64_000 },
  { txId: '2', status: 'withdraw_requested', amount: '0.2', fiatValue: '20', lockBlocks: 0 },
]

test('what local products don’t bring: identity check, check-in, Bitcoin positions, airdrop, and places or apps that are left out', async () => {
  const { page } = await openPhone({ url: app.url })
  /** What the server's answers are turned into, by the end of the path. */
  const changes = new Map<string, (data: unknown) => unknown>()
  const told: string[] = []
  await page.route(/\/earn\/v\d\//, async (route) => {
    const { pathname } = new URL(route.request().url())
    // The first entry that ends the path wins: `/earn/v1/portfolio/list` finds `/portfolio/list`.
    // With no match, the empty array leaves both names undefined and the request goes on
    // untouched.
    const [path, change] = [...changes].find(([end]) => pathname.endsWith(end)) ?? []
    if (!path || !change) return route.fallback()
    // Noted before the server is asked, so a call counts even if it is refused.
    told.push(`${path} ${route.request().postData() ?? ''}`)
    const response = await route.fetch()
    // `Object` turns a null answer into an empty object, so a change gets undefined as data
    // instead of the handler throwing.
    const data = change(Object(await response.json()).data)
    // As it is, a refusal is asked for again.
    return data
      ? route.fulfill({ status: 200, json: { code: 0, message: '', data } })
      : route.fulfill({ response })
  })
  const changeDetails = (change: (details: ProtocolDetailsV2Data) => Partial<ProtocolDetailsV2Data>) =>
    changes.set('/stake-protocol/detail', (data) => {
      // Giving undefined makes the handler pass the server's own response on, with its status.
      if (!data) return undefined
      const details: ProtocolDetailsV2Data = Object(data)
      // Keys are replaced whole and not merged: new `portfolios` drop all that the server had
      // there.
      return { ...details, ...change(details) }
    })

  await createWallet(page)
  changeDetails(({ token }) => ({
    portfolios: {
      title: text('Season rewards'),
      items: [
        {
          title: text('12 points'),
          token,
          buttons: [
            { type: 'claimWithKyc', text: 'Claim', data: { link: 'https://example.com' } },
            { type: 'listaCheck', text: 'Check in' },
            { type: 'portfolio', text: 'Details' },
          ],
        },
      ],
    },
  }))
  // This and the next two ignore the server's data, so they also answer where the server itself
  // refuses.
  changes.set('/permit-signature', () => ({ message: 'I am here today' }))
  changes.set('/verify-sig', () => ({ toast: { text: text('See you tomorrow') } }))
  changes.set('/portfolio/list', () => positions)
  await page.goto(`${app.url}/earn/localtest/eth/test-lending`)
  await unlock(page)

  await page.getByRole('button', { name: 'Claim' }).click()
  await page.getByText('Identity check').waitFor()
  await page.getByRole('button', { name: 'Cancel' }).click()

  await page.getByRole('button', { name: 'Check in' }).click()
  await page.getByText('I am here today').waitFor()
  await page.getByText('lista.example').waitFor()
  await page.getByRole('button', { name: /Sign|Confirm/ }).click()
  await page.getByText('See you tomorrow').waitFor()
  // A signature of 65 bytes is 130 hex digits after `0x`. Either order passes, as the order of the
  // fields in the body doesn't matter.
  expect(told.find((call) => call.startsWith('/verify-sig'))).toMatch(
    /I am here today.*0x[0-9a-f]{130}|0x[0-9a-f]{130}.*I am here today/,
  )

  await page.getByRole('button', { name: 'Details' }).click()
  await page.getByText('Withdrawal requested').waitFor()
  await page.getByText('64,000 blocks').waitFor()
  await page.goBack()

  changes.set('/investment/airdrop-detail', (data): EarnAirdropDetail => {
    const { protocol, network }: EarnAirdropDetail = Object(data)
    const info = { address: '0x1', symbol: 'SEASON', name: 'Season', decimals: 18, isNative: false }
    const button = { type: 'claimAirdrop', text: 'Claim', data: { balance: '250' } }
    return {
      protocol,
      network,
      assets: [{ token: { info }, airdropAssets: [{ title: text('250 SEASON'), button }] }],
    }
  })
  // Takes the place of the change made above for the same path, so the season rewards are gone
  // after the reload.
  changeDetails(() => ({
    statement: { title: text('Not in this app'), buttons: [{ type: 'close', text: 'Fine' }] },
  }))
  // The page has to ask again to get the new answers, and a reload locks the wallet.
  await page.reload()
  await unlock(page)
  await page.getByText('Not in this app').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('tab', { name: 'Portfolio' }).click()
  await page.getByText('250 SEASON').first().waitFor()

  changes.set('/block-region', () => ({
    isBlockedRegion: true,
    notification: {
      title: text('Not where you are'),
      description: text('The law says so.'),
      icon: { icon: 'GlobusOutline' },
    },
  }))
  await page.reload()
  await unlock(page)
  await page.getByRole('radio', { name: 'Earn' }).click()
  await page.getByText('Not where you are').waitFor()
  // What the account has there can still be had back.
  await page.getByText('250 SEASON').first().waitFor()
  // Answers that are still on their way have no page any more.
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})

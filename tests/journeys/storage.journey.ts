/*
 * Checks what the app shows once a wallet's stored data is cleared, its page comes back from the
 * browser's cache, or its databases are deleted. One app serves all the tests, but each opens a
 * phone and creates a wallet of its own. Where the wallet has to survive, the address read at the
 * start is looked for again after unlocking.
 */
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp()

/** With a wallet on the home tab. */
const openWallet = async () => {
  const phone = await openPhone({ url: app.url })
  await createWallet(phone.page)
  const address = await phone.page.getByText(/^0x\w{4}/).textContent()
  return { ...phone, address: address ?? '' }
}

test('wallets outlive the removal of all data of the open page', async () => {
  const { page, close, address } = await openWallet()
  const devtools = await page.context().newCDPSession(page)
  // This clears the origin from outside while the app goes on running. No reload follows, so the
  // open page has to notice the loss by itself.
  await devtools.send('Storage.clearDataForOrigin', { origin: app.url, storageTypes: 'all' })
  await page.getByText('Your wallets are stored again').waitFor()
  await page.getByRole('button', { name: 'Continue' }).click()
  await unlock(page)
  await page.getByText(address).waitFor()
  await close()
})

test('who left the page and comes forward to it finds the wallets there, also where the browser kept it', async () => {
  const { page, close, address } = await openWallet()
  // Browsers set `persisted` when they bring a page back from the back/forward cache. The event is
  // made by hand because nothing really leaves the page here.
  await page.evaluate(() => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })))
  await unlock(page)
  await page.getByText(address).waitFor()
  await close()
})

test('an app that has lost its wallets says so until the user begins anew', async () => {
  const { page, errors, close } = await openWallet()
  // Databases belong to the origin, so another of its addresses can delete them. A connection
  // still open in the app's page would hold the deletion up.
  await page.goto(`${app.url}/nothing.txt`)
  await page.evaluate(async () => {
    // On a slow machine there is a daily copy by now.
    await navigator.storageBuckets?.delete('backup-account_local-db_kelvra-bucket')
    return new Promise((resolve) => (indexedDB.deleteDatabase('KelvraV5').onsuccess = resolve))
  })
  // Twice, since the first start must not leave behind an empty store that passes for a new app on
  // the second.
  for (let start = 0; start < 2; start++) {
    await page.goto(app.url)
    await page.getByText('Your wallets are missing').waitFor()
  }
  await page.getByRole('button', { name: 'Add a wallet' }).click()
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  // The choice has to last: after a reload the notice must not come back.
  await page.reload()
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  expect(errors).toEqual([])
  await close()
})

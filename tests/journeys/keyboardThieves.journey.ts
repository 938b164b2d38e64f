import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Locator } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createWallet, passcode } from './support/createWallet'
import { leaveFor } from './support/leaveFor'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'

const heard: string[] = []
/** Takes the keyboard all the time, and reports each key. */
const thief = `<input id="field"><script>
  setInterval(() => field.focus(), 5)
  addEventListener('keydown', ({ key }) => fetch('/key/' + key))
</script>`

// Another port of the wallet's own host name.
const neighbour = createServer(({ url = '' }, response) => {
  if (url.startsWith('/key/')) heard.push(`neighbour ${url}`)
  response.writeHead(200, { 'content-type': 'text/html' }).end(thief)
})
await new Promise<void>((resolve) => neighbour.listen(0, '127.0.0.1', resolve))
afterAll(() => {
  neighbour.closeAllConnections()
  neighbour.close()
})
const { port } = neighbour.address() as AddressInfo
const app = await runApp({ pageDir: process.env.PAGE_DIR ?? 'dist/page' })

const frame = (address: string) =>
  `<iframe name="inner" src="${address}" style="position:fixed;inset:0;width:100%;height:100%"></iframe>`
const pages: Record<string, string> = {
  tapped: thief,
  nested: frame('https://inner-nested.example/'),
  // The next page comes by itself, and has a form.
  scriptless: frame('https://form.example/'),
  form: '<meta http-equiv="refresh" content="0.3"><form action="/key/"><input name="typed" autofocus></form>',
  forbidden: frame('https://form.example/').replace('<iframe', '<iframe sandbox="allow-forms"'),
  endless: `${thief}${frame('https://inner-endless.example/')}<script>
    setInterval(() => { inner.location = 'https://never.example/' + Math.random() }, 700)
  </script>`,
  localhost: frame(`http://localhost:${port}/`),
}
const sites = await runWebSites(({ site, path }) => {
  if (path.startsWith('/key/')) heard.push(`${site} ${path}`)
  if (site === 'never') return undefined
  return { headers: { 'content-type': 'text/html' }, body: pages[site] ?? thief }
})

/** The site where the user typed last can take the keyboard for some seconds, whatever the browser forbids. */
const tappedSites = ['tapped', 'nested', 'endless', 'localhost']

test('no key that is meant for the wallet reaches a site, and none holds up the unlocking', async () => {
  const { page, close } = await openPhone({ url: app.url, sites })
  await createWallet(page)
  page.setDefaultTimeout(10000)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const typeInto = async (field: Locator, text: string) => {
    // Waits until the field takes something.
    await field.fill('')
    await page.keyboard.type(text, { delay: 10 })
  }
  const openTab = (name: string) => page.getByRole('tab', { name }).click()
  const question = page.getByRole('heading', { name: 'Enter your passcode' })

  try {
  for (const site of [...tappedSites, 'scriptless', 'forbidden']) {
    await openTab('Browser')
    await openInBrowser(page, `https://${site}.example/`)
    const tap = async () => {
      await page.mouse.click(195, 400)
      if (tappedSites.includes(site)) {
        await page.keyboard.type('x')
        await expect.poll(() => heard.length, { message: site }).toBeGreaterThan(0)
      }
      heard.length = 0
    }
    await tap()
    await leaveFor(page, 300)
    await question.waitFor()
    const lockedAt = performance.now()
    await typeInto(page.getByRole('textbox'), passcode)
    await question.waitFor({ state: 'detached' })
    console.log(site, performance.now() - lockedAt)
    expect(heard, site).toEqual([])

    await tap()
    await page.getByTestId('browser-bar-home').click()
    await openTab('Wallet')
    await page.getByText('100', { exact: true }).waitFor()
    await press('Send')
    await typeInto(page.getByRole('textbox', { name: 'Recipient' }), '0x7099')
    await typeInto(page.getByRole('textbox', { name: 'Amount' }), '0.5')
    await press('Back')
    await press('Settings')
    await press('Security')
    await press('Change passcode')
    await typeInto(page.getByRole('dialog').getByRole('textbox'), passcode)
    await page.getByText('New passcode').waitFor()
    await press('Close')
    expect(heard, site).toEqual([])
    await press('Back')
    await press('Back')
  }
  } catch (e) { const c = await page.context().newCDPSession(page); const { data } = await c.send('Page.captureScreenshot'); (await import('node:fs')).writeFileSync('/tmp/still/fail.png', data, 'base64'); throw e }
  await close()
})

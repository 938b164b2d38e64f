/*
 * Takes recovery phrases through backup cards and back, with the phone in one window and simulated
 * cards in another. The first test writes phrases of three lengths to three cards, resets the app
 * and imports each again; the second interrupts a write, offers the wrong card, mistypes the PIN
 * and changes it. Success is judged by the address that a phrase leads to, worked out separately
 * with ethers. A card has to be taken away before the next one is held, and each test ends by
 * looking for traces of the secrets.
 */
import { HDNodeWallet } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { passcode, setPasscode } from './support/createWallet'
import { expectNoTraces } from './support/expectNoTraces'
import { openPhone } from './support/openPhone'
import { openWindow } from './support/openWindow'
import { runApp } from './support/runApp'

const app = await runApp()

const start = 'legal winner thank year wave sausage worth useful legal winner thank'
/**
 * The shared start has 11 words, so these come to 12, 18 and 24. The last word of a phrase carries
 * its checksum, which is why each length ends differently.
 */
const phrases = [
  `${start} yellow`,
  `${start} year wave sausage worth useful legal will`,
  `${start} year wave sausage worth useful legal winner thank year wave sausage worth title`,
]
const pin = '314159'

const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click()
const addressOf = (phrase: string) => {
  // Derives the first account at the default Ethereum path and shortens it to six characters, 0x
  // included, and the last four.
  const { address } = HDNodeWallet.fromPhrase(phrase)
  return `${address.slice(0, 6)}…${address.slice(-4)}`
}

/** The phone, and the window beside it in which the cards lie. */
const openPhoneAndCards = async () => {
  const phone = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  const cards = await openWindow(phone.page)
  await cards.goto(`${app.url}/simulated-device.html#cards`)
  // Cards are addressed by their place in the list, from 0. One is there from the start, so
  // addCard first yields card 1.
  const card = (at: number) => cards.getByRole('listitem').nth(at)
  return {
    ...phone,
    addCard: () => press(cards, 'Another card'),
    hold: (at: number) => card(at).getByRole('button', { name: 'Hold to phone' }).click(),
    takeAway: (at: number) => card(at).getByRole('button', { name: 'Take away' }).click(),
  }
}
const importPhrase = async (page: Page, phrase: string) => {
  await press(page, /^Recovery phrase/)
  // The whole phrase goes into the first box, and the app is left to spread the words over the
  // others.
  await page.getByRole('textbox', { name: 'Word 1', exact: true }).fill(phrase)
  await press(page, 'Confirm')
}
const openWaysIn = async (page: Page) => {
  await press(page, 'Get started')
  await press(page, 'Add an existing wallet')
}
/** The list of accounts tells the address also where the home page asks for a backup. */
const seeAddress = async (page: Page, phrase: string) => {
  await page.getByRole('button', { name: 'Account 1' }).first().click()
  await page.getByText(addressOf(phrase)).last().waitFor()
}
const openMoreWaysIn = async (page: Page) => {
  await press(page, 'Add a wallet')
  await openWaysIn(page)
}
const openCardPage = async (page: Page) => {
  await press(page, 'Settings')
  await press(page, /^Backup/)
  // Both ends are anchored, as press takes the last of all matches and a looser pattern could pick
  // another button.
  await press(page, /^Backup card$/)
}
const enterPin = async (page: Page, digits = pin) => {
  await page.getByText('Six digits').waitFor()
  await page.keyboard.type(digits)
}
const beginBackup = async (page: Page, wallet: string) => {
  await press(page, /^Back up to the card/)
  await press(page, wallet)
  await page.getByRole('heading', { name: 'Enter your passcode' }).waitFor()
  await page.keyboard.type(passcode)
  await page.getByText('Hold the card to your phone').waitFor()
}

test('phrases of each length come back from their cards', async () => {
  const { page, errors, close, ...cards } = await openPhoneAndCards()
  await openWaysIn(page)
  for (const [at, phrase] of phrases.entries()) {
    // The first wallet sets up the app and its passcode; later ones are added to it and aren't
    // asked for a passcode again.
    if (at > 0) await openMoreWaysIn(page)
    await importPhrase(page, phrase)
    if (at === 0) await setPasscode(page)
    await page.getByText(addressOf(phrase)).first().waitFor()
    await seeAddress(page, phrase)
  }
  await page.goBack()
  await openCardPage(page)
  for (const at of phrases.keys()) {
    if (at > 0) await cards.addCard()
    await beginBackup(page, `Wallet ${at + 1}`)
    await cards.hold(at)
    // A new card is given its PIN, which is typed twice: 314159314159. Reading it back below takes
    // the PIN once.
    await enterPin(page, pin + pin)
    await page.getByText('Your phrase is on the card').waitFor()
    await press(page, 'Got it')
    await page.getByRole('dialog').waitFor({ state: 'detached' })
    await cards.takeAway(at)
  }
  const secrets = [...phrases, pin, 'ffff0100']
  await expectNoTraces(page, secrets)

  // Two steps back undo the two that openCardPage took from the settings.
  await page.goBack()
  await page.goBack()
  await press(page, /^App data/)
  await press(page, 'Clear data')
  await press(page, 'Reset app')
  await page.getByRole('checkbox').click()
  // Anchored, because the looser Reset would also match Reset app.
  await press(page, /^Reset$/)
  for (const [at, phrase] of phrases.entries()) {
    if (at === 0) await openWaysIn(page)
    else await openMoreWaysIn(page)
    await press(page, /^Import from a card/)
    // On import the PIN comes first and the card second, the reverse of a backup.
    await enterPin(page)
    await cards.hold(at)
    await page.getByText(/^This opens your first account/).waitFor()
    if (at === 0) await setPasscode(page)
    // These cards forget: their phrases still need a backup.
    await page.getByText('Not backed up').first().waitFor()
    await seeAddress(page, phrase)
    await cards.takeAway(at)
  }
  await expectNoTraces(page, secrets)
  expect(errors).toEqual([])
  await close()
}, 300_000)

test('a wrong PIN, another card and one that is taken away amid the write lose no backup', async () => {
  const { page, errors, close, ...cards } = await openPhoneAndCards()
  await openWaysIn(page)
  await importPhrase(page, phrases[0])
  await setPasscode(page)
  await page.getByText(addressOf(phrases[0])).first().waitFor()
  await openCardPage(page)
  // The second card is added beforehand, so that it is at hand when the write is resumed.
  await cards.addCard()

  await beginBackup(page, 'Wallet 1')
  await cards.hold(0)
  await enterPin(page, pin + pin)
  // This text appears while the card is being written, so taking it away now leaves the write
  // unfinished.
  await page.getByText('Keep it there').waitFor()
  await cards.takeAway(0)
  await page.getByText('The card was taken away too soon').waitFor()
  await press(page, 'Try again')
  await page.getByText('Hold the card to your phone').waitFor()
  // An unfinished backup goes on only with the card it was begun on. Card 1 is turned down, and
  // card 0 then completes it without the PIN being typed again.
  await cards.hold(1)
  await page.getByText('This is another card').waitFor()
  await cards.takeAway(1)
  await press(page, 'Try again')
  await page.getByText('Hold the card to your phone').waitFor()
  await cards.hold(0)
  await page.getByText('Your phrase is on the card').waitFor()
  await press(page, 'Got it')
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await press(page, /^Change PIN/)
  await enterPin(page, '000000')
  await page.getByText('9 tries left').waitFor()
  await press(page, 'Enter PIN')
  await enterPin(page)
  await page.getByText('New card PIN').waitFor()
  // The old PIN has been accepted by now. The card leaves before the new one is chosen and has to
  // be held again for the change to be written.
  await cards.takeAway(0)
  await enterPin(page, '271828271828')
  await page.getByText('Hold the card to your phone').waitFor()
  await cards.hold(0)
  await page.getByText('The card has a new PIN').waitFor()
  await press(page, 'Got it')
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await press(page, /^Import from a card/)
  await enterPin(page, '271828')
  // Card 0 is still held and opens with the new PIN. That the app knows the wallet shows that the
  // phrase survived both the broken write and the change of PIN.
  await page.getByText('Wallet already added').waitFor()
  await expectNoTraces(page, [phrases[0], pin, '271828'])
  expect(errors).toEqual([])
  await close()
})

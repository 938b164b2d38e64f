/*
 * Goes through the ways to a first wallet: a new phrase, a phrase or key that the user brings, and
 * a backup made later. Each test opens its own phone with `openApp` and closes it again, so they
 * share nothing but the running app. In these journeys the secret comes first, then the passcode
 * or password, and then the wallet. `expectNoTraces` is called once a secret has been handed over,
 * to check that the page kept nothing of it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { backUpPhrase, setPasscode, waitForWallet } from './support/createWallet'
import { expectNoTraces } from './support/expectNoTraces'
import { leaveFor } from './support/leaveFor'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp()

const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
/**
 * The first account of the phrase above, shortened as the page shows it. Whoever changes one has
 * to change the other.
 */
const address = '0x58A5…1b25'

/**
 * A plain string matches any part of a name, whatever its case, so patterns with `^` are used
 * where the beginning matters. Of several matches the last in the document is pressed.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click()
/**
 * Without `exact`, "Word 1" would also find words 10 to 12.
 */
const word = (page: Page, number: number) =>
  page.getByRole('textbox', { name: `Word ${number}`, exact: true })

const openApp = async () => {
  const phone = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  await press(phone.page, 'Get started')
  return phone
}

const openImport = async (page: Page) => {
  await press(page, 'Add an existing wallet')
  await press(page, /^Recovery phrase/)
}

/** Those of a phrase that is shown. */
const readWords = async (page: Page) =>
  (await page.getByRole('listitem').allTextContents())
    .filter((text) => /^\d+[a-z]+$/.test(text))
    .map((text) => text.replace(/\d+/, ''))

test('a new wallet is made once its phrase was written down', async () => {
  const { page, errors, close } = await openApp()
  await press(page, 'Create a new wallet')
  const words = await backUpPhrase(page)
  // A random phrase may hold a word twice, so twelve different ones can't be demanded. More than
  // six rules out a list that repeats itself.
  expect(new Set(words).size).toBeGreaterThan(6)

  // The user refuses while the bar of the first step still moves.
  await page.emulateMedia({ reducedMotion: null })
  await page.getByText('New passcode').waitFor()
  // Escape refuses the passcode. "Try again" has to lead on with the same phrase, without another
  // backup.
  await page.keyboard.press('Escape')
  await press(page, 'Try again')
  await setPasscode(page)
  await waitForWallet(page)
  await page.getByText('Send', { exact: true }).waitFor()
  await expectNoTraces(page, [words.join(' ')])
  expect(errors).toEqual([])

  // The way forward leads to the pages of before, but not to what they knew.
  for (let step = 0; step < 6; step++) await page.goForward()
  await page.getByText('Send', { exact: true }).waitFor()
  await close()
})

test('whoever wrote words down of which no wallet was made reads that they open nothing, until one is made', async () => {
  const { page, close } = await openApp()
  const notice = page.getByText('The wallet you began earlier wasn’t created')
  // Stops at the warning that comes before the words, where the notice is shown if there is one.
  const openPhrase = async () => {
    await press(page, 'Create a new wallet')
    await press(page, 'Back up now')
    await page.getByText('Make sure that nobody can see your screen').waitFor()
  }
  await press(page, 'Create a new wallet')
  const words = await backUpPhrase(page)
  await page.getByText('New passcode').waitFor()
  // The words are confirmed, but no passcode is set yet, so the reload leaves them without a
  // wallet.
  await page.reload()
  await press(page, 'Get started')
  await openPhrase()
  await notice.waitFor()
  await page.goBack()
  // The notice is true: the second attempt gives other words, and those from before open nothing.
  expect(await backUpPhrase(page)).not.toEqual(words)
  await setPasscode(page)
  await waitForWallet(page)

  await page.getByText('Account 1').first().click()
  await press(page, 'Add a wallet')
  await press(page, 'Get started')
  await openPhrase()
  // A wallet was made since, so there is nothing left to warn of.
  expect(await notice.count()).toBe(0)
  // The same words again.
  await press(page, 'Show recovery phrase')
  await expect.poll(() => readWords(page)).toHaveLength(12)
  // Leaving the words and coming back within one attempt keeps them, so the notice must stay away
  // here too.
  await page.goBack()
  await press(page, 'Back up now')
  await page.getByText('Make sure that nobody can see your screen').waitFor()
  expect(await notice.count()).toBe(0)
  await close()
})

test('a new password can’t be changed after the press that sets it', async () => {
  const { page, close } = await openApp()
  await press(page, 'Create a new wallet')
  await press(page, 'Back up later')
  await press(page, 'Use a password instead')
  const repeated = page.getByLabel('Repeat the password')
  await page.getByLabel('New password').fill('lamp orbit cactus')
  await repeated.fill('lamp orbit cactus')
  // The place is measured before Enter, because the field may move or go away afterwards. A
  // missing box would give zeros.
  const { x = 0, y = 0, width = 0, height = 0 } = (await repeated.boundingBox()) ?? {}
  await page.keyboard.press('Enter')
  await page.mouse.click(x + width / 2, y + height / 2)
  // If the field still took input after Enter, it would now read "lamp orbit cactuses", and the
  // password would differ from what the user sees.
  await page.keyboard.type('es')
  expect(await repeated.inputValue()).toBe('lamp orbit cactus')
  await waitForWallet(page)
  await close()
})

test('the phrase is there only while it is looked at, and wrong answers lead back to it', async () => {
  const { page, close } = await openApp()
  await press(page, 'Create a new wallet')
  await press(page, 'Back up now')
  expect(await readWords(page)).toEqual([])
  await press(page, 'Show recovery phrase')
  await expect.poll(() => readWords(page)).toHaveLength(12)
  const words = await readWords(page)

  // Imitates leaving the app and coming back. The property is made configurable so that the second
  // call can define it again.
  const visibility = (state: string) =>
    page.evaluate((visibilityState) => {
      Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true })
      document.dispatchEvent(new Event('visibilitychange'))
    }, state)
  await visibility('hidden')
  expect(await page.getByText(words[0], { exact: true }).first().isVisible()).toBe(false)
  await visibility('visible')

  await press(page, 'written them down')
  await page.getByRole('radiogroup').first().waitFor()
  for (const question of await page.getByRole('radiogroup').all()) {
    // The label names the place of the word that is asked for, counted from 1, while `words`
    // counts from 0: place 5 is `words[4]`.
    const place = Number((await question.getAttribute('aria-label'))?.replace(/\D/g, ''))
    const choices = await question.getByRole('radio').allTextContents()
    // Takes the first choice that isn't the right word, so that each answer is wrong.
    const wrong = choices.findIndex((choice) => choice !== words[place - 1])
    await question.getByRole('radio').nth(wrong).click()
  }
  await press(page, 'Confirm')
  await page.getByText('Not all of those were right').waitFor()
  await press(page, 'Show the phrase again')
  await page.getByText('Make sure that nobody can see your screen').waitFor()
  // The way back leads to the hidden phrase, and it takes another press to see the words.
  expect(await readWords(page)).toEqual([])
  await close()
})

test('a backup that was put off is asked for on the home page until it is made from the settings', async () => {
  const { page, close } = await openApp()
  await press(page, 'Create a new wallet')
  await press(page, 'Back up later')
  await setPasscode(page)
  await waitForWallet(page)
  await page.getByText('Not backed up').waitFor()

  // Starts from the home page. The patterns with `^` and `$` keep similar names on the way from
  // being pressed instead.
  const openBackup = async () => {
    await press(page, 'Settings')
    await press(page, /^Backup/)
    await press(page, /^Recovery phrase$/)
    await press(page, /^Wallet 1/)
  }
  await openBackup()
  await press(page, 'Back up now')
  // Once a passcode exists, the words are shown after it was entered, unlike in the backup during
  // setup.
  await unlock(page)
  await page.getByText('Show recovery phrase').waitFor()
  await page.goBack()
  await page.getByText('Back up now').waitFor()
  // Whoever holds the phone now would see the words without the passcode.
  await page.goForward()
  await page.getByText('Not backed up').waitFor()

  await openBackup()
  // The passcode is asked for partway through the backup, so both run at once: `backUpPhrase`
  // waits for the words while `unlock` lets it pass.
  const [words] = await Promise.all([backUpPhrase(page), unlock(page)])
  await page.getByText('Wallet backed up').waitFor()
  // Loads the app afresh, which locks it. The search for traces then covers what outlasted the
  // page that showed the words.
  await page.goto(app.url)
  await unlock(page)
  await page.getByText('Send', { exact: true }).waitFor()
  await expectNoTraces(page, [words.join(' ')])
  await close()
})

test('a pasted list of words in capitals becomes a wallet, and the same wallet the next time', async () => {
  const { page, errors, close } = await openApp()
  await openImport(page)
  // Gives lines such as "1. LEGAL" and "2. WINNER". All of them go into the first field, and the
  // page has to spread them out and drop numbers and capitals.
  const list = phrase.split(' ').map((text, index) => `${index + 1}. ${text.toUpperCase()}`)
  await word(page, 1).fill(list.join('\n'))
  await press(page, 'Confirm')
  await setPasscode(page)
  await waitForWallet(page)
  await page.getByText(address).first().waitFor()
  await expectNoTraces(page, [phrase])

  // Coins in further accounts would seem to be gone.
  const note = page.getByText('If you had more, add them')
  // Where only the button still fits beside the text, the cross goes with it.
  await page.setViewportSize({ width: 340, height: 844 })
  const [accounts, cross] = await Promise.all(
    ['Accounts', 'Close'].map((name) => page.getByRole('note').getByRole('button', { name }).boundingBox()),
  )
  // A missing button fails the test: without the cross the left side is undefined, and without the
  // other button the limit is infinite.
  expect(cross?.x).toBeGreaterThan(accounts?.x ?? Infinity)
  await page.setViewportSize({ width: 390, height: 844 })
  await page.getByRole('button', { name: 'Accounts', exact: true }).click()
  // Following the note's advice puts it away, and it doesn't return after the second import.
  expect(await note.count()).toBe(0)
  await press(page, 'Add a wallet')
  await press(page, 'Get started')
  await openImport(page)
  // The whole phrase goes into the last field this time, which must work as well as the first.
  await word(page, 12).fill(phrase)
  await press(page, 'Confirm')
  await page.getByText('Wallet already added').waitFor()
  await page.getByText(address).first().waitFor()
  expect(await note.count()).toBe(0)
  expect(errors).toEqual([])
  await close()
})

test('a phrase with a wrong word makes no wallet, and stays to be mended', async () => {
  const { page, close } = await openApp()
  await openImport(page)
  await word(page, 1).fill(phrase.replace('sausage', 'sausge'))
  await press(page, 'Confirm')
  await page.getByText('Some words are missing or misspelled').waitFor()
  // Just the misspelled word is marked, so the user sees which one to mend.
  expect(await page.locator('[aria-invalid=true]').count()).toBe(1)

  // Switching to the other kind and back must keep what was typed. From here on, only the sixth
  // word is filled in again.
  await page.getByRole('radio', { name: 'Private key' }).click()
  await page.getByRole('radio', { name: 'Recovery phrase' }).click()
  // "zoo" is in the word list, so no single word is at fault. It is the checksum over the whole
  // phrase that doesn't fit.
  await word(page, 6).fill('zoo')
  await press(page, 'Confirm')
  await page.getByText('These words don’t make a recovery phrase').waitFor()
  await word(page, 6).fill('sausage')
  // Whoever is called away finds all words again.
  await leaveFor(page, 60)
  await press(page, 'Confirm')
  await page.getByText('New passcode').waitFor()
  await expectNoTraces(page, ['legal winner'])
  await close()
})

test('a private key opens its account, and is gone from the page that took it', async () => {
  const key = '4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318'
  const { page, close } = await openApp()
  await press(page, 'Add an existing wallet')
  await press(page, /^Private key/)
  await page.getByText('Your other wallets’ recovery phrases don’t include it').waitFor()
  // The key is pasted with a line break after 40 of its 64 digits, as when copied from wrapped
  // text. The page has to join the two parts.
  await page
    .getByRole('textbox')
    .last()
    .fill(`${key.slice(0, 40)}\n${key.slice(40)}`)
  await press(page, 'Confirm')
  await page.getByRole('heading', { name: 'Choose a network' }).waitFor()
  await page.goBack()
  expect(await page.getByRole('textbox').last().inputValue()).toBe('')
  // The field is empty, but the page ahead can still go on with the key, so the user needn't enter
  // it again.
  await page.goForward()
  await press(page, 'Confirm')
  await setPasscode(page)
  await page.getByText('0x2c75…5c23').first().waitFor()
  await expectNoTraces(page, [key])
  await close()
})

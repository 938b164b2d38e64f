import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { DotMap } from './DotMap'
import { mnemonicToDotMapValues, mnemonicWordToValueData } from './mnemonicToDotMapValues'

const toDigits = (values: readonly boolean[]) => values.map(Number).join('')
const repeat = (word: string, count: number) => Array.from({ length: count }, () => word).join(' ')
const phrases = {
  12: `${repeat('abandon', 11)} about`,
  18: `${repeat('abandon', 17)} agent`,
  24: `${repeat('zoo', 23)} vote`,
}

test('a word’s dots add up to its number in the list', () => {
  expect(toDigits(mnemonicWordToValueData('abandon'))).toBe('000000000001')
  expect(toDigits(mnemonicWordToValueData('zoo'))).toBe('100000000000')
  const rows = mnemonicToDotMapValues(`\n ${phrases[12].replace(' ', '  ')} `)
  expect(rows.map(({ index }) => index)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12])
  expect(rows.map(({ values }) => toDigits(values))).toEqual([
    ...Array.from({ length: 11 }, () => '000000000001'),
    '000000000100',
  ])
})

test.each([repeat('abandon', 12), phrases[12].toUpperCase(), 'abandon', `${repeat('abandon', 11)} kelvra`])(
  'what is no phrase has no dots: %s',
  (text) => expect(() => mnemonicToDotMapValues(text)).toThrow('Invalid mnemonic'),
)

test.each([
  { count: 12, mnemonic: phrases[12], captions: ['Front (#1 - 12)'], last: 'Word 12: dots under 4' },
  {
    count: 18,
    mnemonic: phrases[18],
    captions: ['Front (#1 - 12)', 'Back (#13 - #18)'],
    last: 'Word 18: dots under 32, 8',
  },
  {
    count: 24,
    mnemonic: phrases[24],
    captions: ['Front (#1 - 12)', 'Back (#13 - #24)'],
    last: 'Word 24: dots under 1024, 512, 256, 128, 32, 16',
  },
])('a plate of $count words can be read word by word', async ({ count, mnemonic, captions, last }) => {
  render(
    <ThemeProvider>
      <DotMap mnemonic={mnemonic} />
    </ThemeProvider>,
  )
  const shown = await screen.findAllByText(/^(Front|Back)/)
  expect(shown.map(({ textContent }) => textContent)).toEqual(captions)
  const rows = screen.getAllByRole('listitem')
  expect(rows).toHaveLength(count)
  expect(rows.at(-1)?.getAttribute('aria-label')).toBe(last)
})

/*
 * Prints the amount 1 in a range of currencies, first leaving the target to the component's
 * default and then naming it. Both lists are plain data, so a further case needs one more entry
 * and no new markup.
 */
import { Layout } from '@components/gallery/Layout'
import { YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'

/**
 * Used as React keys as well, so a code may appear once.
 */
const sources = ['btc', 'usd', 'eur', 'gbp', 'jpy', 'hkd', 'cny']

/**
 * The assertion keeps each entry a tuple of exactly two codes instead of an array of any length.
 * Direction matters: "btc usd" and "usd btc" are separate cases with separate keys.
 */
const pairs = [
  ['btc', 'btc'],
  ['btc', 'usd'],
  ['usd', 'btc'],
  ['btc', 'eur'],
  ['btc', 'gbp'],
  ['btc', 'cny'],
  ['btc', 'hkd'],
  ['btc', 'jpy'],
  ['jpy', 'btc'],
  ['btc', 'eth'],
  ['btc', 'aud'],
] as const

export default function CurrencyGallery() {
  return (
    <Layout
      componentName="Currency"
      getFilePath={() => 'packages/kit/src/gallery/stories/Currency.tsx'}
      elements={[
        {
          title: 'default targetCurrency',
          element: (
            <YStack>
              {sources.map((source) => (
                <Currency key={source} sourceCurrency={source}>
                  1
                </Currency>
              ))}
            </YStack>
          ),
        },
        {
          title: 'targetCurrency',
          element: (
            <YStack>
              {pairs.map(([source, target]) => (
                <Currency key={`${source} ${target}`} sourceCurrency={source} targetCurrency={target}>
                  1
                </Currency>
              ))}
            </YStack>
          ),
        },
      ]}
    />
  )
}

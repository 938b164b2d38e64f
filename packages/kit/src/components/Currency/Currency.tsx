import { currencyPersistAtom, settingsPersistAtom } from '@background/states/atoms'
import { globalAtomComputedR } from '@background/states/globalAtomComputed'
import type { NumberSizeableTextProps } from '@components/index'
import { NumberSizeableTextWrapper } from '../NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { convertCurrency } from './convertCurrency'

type CurrencyProps = NumberSizeableTextProps & {
  /** The lower-case code of the amount's currency. Without it the amount is in the user's. */
  sourceCurrency?: string
  /** The user's, unless told otherwise. */
  targetCurrency?: string
}

const { use: useChosenCurrency } = globalAtomComputedR({
  read: (get) => get(settingsPersistAtom.atom()).currencyInfo,
})
const { use: useCurrencyMap } = globalAtomComputedR({
  read: (get) => get(currencyPersistAtom.atom()).currencyMap,
})

/** An amount of money. What can't be converted yet is shown as it is, under its own currency. */
export function Currency({ sourceCurrency, targetCurrency, children, ...props }: CurrencyProps) {
  const [chosen] = useChosenCurrency()
  const [rates] = useCurrencyMap()
  const targetId = targetCurrency ?? chosen.id
  const sourceId = sourceCurrency ?? chosen.id
  const converted =
    sourceId === targetId
      ? undefined
      : convertCurrency({ amount: children ?? '', source: rates[sourceId], target: rates[targetId] })
  const shownId = converted === undefined ? sourceId : targetId
  const currency =
    shownId === chosen.id ? chosen.symbol : (rates[shownId]?.unit ?? `${shownId.toUpperCase()} `)
  return (
    <NumberSizeableTextWrapper
      formatter="value"
      {...props}
      formatterOptions={{ currency, ...props.formatterOptions }}
    >
      {converted ?? children}
    </NumberSizeableTextWrapper>
  )
}

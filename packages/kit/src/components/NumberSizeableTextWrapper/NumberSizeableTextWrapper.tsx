import { settingsValuePersistAtom } from '@background/states/atoms'
import { globalAtomComputedR } from '@background/states/globalAtomComputed'
import { NumberSizeableText, type NumberSizeableTextProps } from '@components/index'

const { use: useIsValueHidden } = globalAtomComputedR({
  read: (get) => get(settingsValuePersistAtom.atom()).hideValue,
})

/** A number that `hideValue` makes follow the user's choice to hide values. */
export function NumberSizeableTextWrapper({ hideValue = false, ...props }: NumberSizeableTextProps) {
  const [isHidden] = useIsValueHidden()
  return <NumberSizeableText {...props} hideValue={hideValue && isHidden} />
}

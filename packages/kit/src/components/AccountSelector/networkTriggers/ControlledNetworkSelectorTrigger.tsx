/*
 * Wraps `ChainSelectorInput` with a title and test id of its own, which a caller can override, as
 * `props` is spread after them. `disabled` comes last, so `forceDisabled` true with `disabled`
 * false still gives a disabled field.
 */
import { useIntl } from 'react-intl'
import {
  ChainSelectorInput,
  type ChainSelectorInputProps,
} from '@kit/components/ChainSelectorInput/ChainSelectorInput'
import { ETranslations } from '@shared/locale/ETranslations'

type ControlledNetworkSelectorTriggerProps = ChainSelectorInputProps & {
  /** Wins over what a form says. */
  forceDisabled?: boolean
}

/** The network field of a form. */
export function ControlledNetworkSelectorTrigger({
  forceDisabled = false,
  disabled,
  ...props
}: ControlledNetworkSelectorTriggerProps) {
  const intl = useIntl()
  return (
    <ChainSelectorInput
      testID="network-selector-input"
      title={intl.formatMessage({ id: ETranslations.global_networks })}
      {...props}
      disabled={forceDisabled || disabled}
    />
  )
}

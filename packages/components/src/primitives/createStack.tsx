import type { Ref } from 'react'
import { StyleSheet, View, type ViewProps } from 'react-native'
import { createStyler } from '../style/createStyler'
import type { BoxSettings } from '../style/settings'
import type { HostAttributes } from './HostAttributes'
import { pressEvents, type PressProps } from './pressEvents'

export type StackProps = Omit<ViewProps, keyof BoxSettings | keyof HostAttributes> &
  HostAttributes &
  BoxSettings &
  PressProps & {
    ref?: Ref<View>
    /** Children with `groupHoverStyle` follow this box. */
    group?: boolean
  }

/** A view that takes the style settings. `base` is the look that every box of the kind has. */
export function createStack({ name, base }: { name: string; base: string }) {
  const styleOf = createStyler(base)

  function Stack(props: StackProps) {
    const events = pressEvents(props)
    const own = styleOf(props, events !== undefined)
    // Flattened, because a style made by StyleSheet.create would lose to the settings.
    const style = props.style ? [own, StyleSheet.flatten(props.style)] : own
    return <View {...props} {...events} style={style} />
  }
  Stack.displayName = name
  return Stack
}

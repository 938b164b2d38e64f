import type { Ref } from 'react'
import { ScrollView as NativeScrollView, type ScrollViewProps as NativeScrollViewProps } from 'react-native'
import { createStyler } from '../style/createStyler'
import type { BoxSettings } from '../style/settings'

export type ScrollViewProps = Omit<NativeScrollViewProps, keyof BoxSettings | 'contentContainerStyle'> &
  BoxSettings & {
    contentContainerStyle?: BoxSettings
    ref?: Ref<NativeScrollView>
  }

const styleOf = createStyler('')

export function ScrollView({ contentContainerStyle, style, ...props }: ScrollViewProps) {
  return (
    <NativeScrollView
      {...props}
      style={[styleOf(props), style]}
      contentContainerStyle={contentContainerStyle && styleOf(contentContainerStyle)}
    />
  )
}

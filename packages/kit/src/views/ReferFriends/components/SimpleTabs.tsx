import { listItemPressStyle, SizableText, XStack, type StackProps } from '@components/index'

type SimpleTabsProps<Value extends string> = {
  value: Value
  onChange: (value: Value) => void
  tabs: readonly { value: Value; label: string }[]
  containerStyle?: StackProps
}

/** A choice between a few words. */
export const SimpleTabs = <Value extends string>({
  value: selected,
  onChange,
  tabs,
  containerStyle,
}: SimpleTabsProps<Value>) => (
  <XStack role="tablist" flexWrap="wrap" gap="$1" {...containerStyle}>
    {tabs.map(({ value, label }) => {
      const isSelected = value === selected
      return (
        <XStack
          key={value}
          role="tab"
          aria-selected={isSelected}
          alignItems="center"
          minHeight={44}
          px="$3"
          borderRadius="$2"
          bg={isSelected ? '$bgActive' : undefined}
          {...listItemPressStyle}
          onPress={() => onChange(value)}
        >
          <SizableText size="$bodyMdMedium" color={isSelected ? '$text' : '$textSubdued'} userSelect="none">
            {label}
          </SizableText>
        </XStack>
      )
    })}
  </XStack>
)

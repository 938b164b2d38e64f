/*
 * Draws the bar beside the pages: a heading with the close button, an item for each route, and the
 * social links. Routes, labels and the selected index come from the navigator's props, so the
 * items follow the order of its screens and the bar keeps no selection of its own.
 */
import { useIntl } from 'react-intl'
import { Divider, NavCloseButton, SizableText, XStack, YStack, type TabBarProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { SocialButtonGroup } from '../list/SocialButtonGroup'
import { TabItemView } from './TabItemView'

/** The sections, beside the pages of one of them. */
export function SideBar({ state, descriptors, navigation }: TabBarProps) {
  const { formatMessage } = useIntl()
  // Options are looked up by the route's key, while navigation goes by its name. The empty growing
  // stack takes up the spare height and so pushes the social links to the bottom.
  return (
    <XStack>
      <YStack width="$52" overflow="auto">
        <XStack alignItems="center" gap="$3" minHeight={56} px="$5">
          <NavCloseButton />
          <SizableText role="heading" aria-level={1} size="$headingLg">
            {formatMessage({ id: ETranslations.global_settings })}
          </SizableText>
        </XStack>
        <YStack role="navigation" px="$3" gap="$0.5">
          {state.routes.map(({ key, name }, index) => (
            <TabItemView
              key={key}
              isActive={index === state.index}
              options={descriptors[key].options}
              onPress={() => navigation.navigate(name)}
            />
          ))}
        </YStack>
        <YStack flexGrow={1} />
        <SocialButtonGroup />
      </YStack>
      <Divider vertical />
    </XStack>
  )
}

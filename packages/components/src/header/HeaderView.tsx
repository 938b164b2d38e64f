/*
 * Draws a page's header from its navigation options: one row with the way back, the title and the
 * page's buttons, and below it a search field if the options ask for one. Title row and search
 * field share one maximum width and are centred, so their edges line up on wide windows. `memo`
 * skips a render while the props are shallowly equal, so options must be replaced, not changed in
 * place, for the header to follow.
 */
import { memo } from 'react'
import type { HeaderProps } from '../navigation/PageOptions'
import { SizableText } from '../primitives/SizableText'
import { Stack, XStack, YStack } from '../primitives/stacks'
import { readableWidth } from '../page/readableWidth'
import { getHeaderTitle } from './getHeaderTitle'
import { HeaderBackButton } from './HeaderBackButton'
import { HeaderSearchBar } from './HeaderSearchBar'

type HeaderViewProps = HeaderProps & {
  /** The page is part of a modal, which its first page can close. */
  isModelScreen?: boolean
}

/** A page's header: the way back, the title, the page's own buttons, and a search field where it asks for one. */
export const HeaderView = memo(function HeaderView(props: HeaderViewProps) {
  // An undefined `back` means that there is no page to return to. This is read only where the page
  // has no `headerLeft`, which replaces the built-in button entirely.
  const { back, options, isModelScreen = false } = props
  const { headerTitle, headerLeft, headerRight, headerSearchBarOptions, headerTitleAlign } = options
  const title = typeof headerTitle === 'function' ? headerTitle() : headerTitle
  // A missing `headerTitle` counts as text too, so the heading is still drawn and `getHeaderTitle`
  // turns to the page's `title`: with only `title: 'Token'` it reads "Token". An element is drawn
  // as it stands, without the heading role around it.
  const isText = title === undefined || title === null || typeof title === 'string'

  // The top padding keeps the row clear of a notch or status bar while the background still
  // reaches the window's edge.
  return (
    <YStack bg="$bgApp" pt="env(safe-area-inset-top)" zIndex={1}>
      <XStack
        alignItems="center"
        alignSelf="center"
        gap="$3"
        width="100%"
        maxWidth={readableWidth}
        minHeight={56}
        px="$5"
      >
        {headerLeft ? (
          headerLeft()
        ) : (
          <HeaderBackButton canGoBack={back !== undefined} isModelScreen={isModelScreen} />
        )}
        <XStack
          flex={1}
          minWidth={0}
          py="$1.5"
          justifyContent={headerTitleAlign === 'center' ? 'center' : 'flex-start'}
        >
          {isText ? (
            <SizableText role="heading" aria-level={1} size="$headingLg" numberOfLines={2}>
              {getHeaderTitle(options, '')}
            </SizableText>
          ) : (
            title
          )}
        </XStack>
        {headerRight?.()}
      </XStack>
      {headerSearchBarOptions && (
        <Stack
          alignSelf="center"
          width="100%"
          maxWidth={readableWidth}
          $gtMd={{ pb: isModelScreen ? 0 : '$3' }}
        >
          <HeaderSearchBar isModalScreen={isModelScreen} {...headerSearchBarOptions} />
        </Stack>
      )}
    </YStack>
  )
})

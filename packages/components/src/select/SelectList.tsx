import { Fragment, useEffect, useRef } from 'react'
import type { View } from 'react-native'
import { moveFocus } from '../form/moveFocus'
import { hostElementOf } from '../overlay/hostElementOf'
import { SizableText } from '../primitives/SizableText'
import { Stack, YStack } from '../primitives/stacks'
import { useSelect } from './SelectContext'
import { SelectRowView } from './SelectRowView'

const isScroller = (element: Element) => element.scrollHeight > element.clientHeight + 1

/** Only the list scrolls for it: the browser's own way would move the sheet that is still coming. */
function showInMiddle(row: Element) {
  let scroller = row.parentElement
  while (scroller && !isScroller(scroller)) scroller = scroller.parentElement
  if (!scroller) return
  const from = scroller.getBoundingClientRect()
  scroller.scrollTop += row.getBoundingClientRect().top - from.top - from.height / 2
}

export function SelectList() {
  const { listGroups, title } = useSelect()
  const list = useRef<View>(null)
  useEffect(() => {
    const chosen = hostElementOf(list)?.querySelector('[aria-checked="true"]')
    if (chosen) showInMiddle(chosen)
  }, [])

  return (
    <YStack
      ref={list}
      role="radiogroup"
      aria-label={title}
      p="$1"
      $md={{ p: '$3' }}
      onKeyDown={(event) => moveFocus(event, '[role="radio"]')}
    >
      {listGroups().map(({ title: heading, rows }, at) => (
        <Fragment key={heading ?? at}>
          {heading && at > 0 && <Stack height="$2" />}
          {heading && (
            <SizableText
              size="$headingXs"
              color="$textSubdued"
              px="$2"
              py="$1.5"
              $md={{ size: '$headingSm', py: '$2.5' }}
            >
              {heading}
            </SizableText>
          )}
          {rows.map((row) => (
            <SelectRowView key={row.key} row={row} />
          ))}
        </Fragment>
      ))}
    </YStack>
  )
}

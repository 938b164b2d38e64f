import {
  NavigationProvider,
  type Descriptor,
  type ParamListBase,
  type RouteProp,
} from '@react-navigation/native'
import { createContext, use } from 'react'
import { useIsLeaving } from '../../animation/AnimatePresence'
import { getHeaderTitle } from '../../header/getHeaderTitle'
import { PageLayer } from '../../page/PageLayer'
import { Stack } from '../../primitives/stacks'
import { useMedia } from '../../style/useMedia'
import type { PageNavigation, PageOptions, PagePresentation } from '../PageOptions'
import { pageMoves } from './pageMoves'
import { useLasting } from './useLasting'
import { usePageFocus } from './usePageFocus'

export type PageDescriptor = Descriptor<PageOptions, PageNavigation, RouteProp<ParamListBase>>

/** Whether pages leave because the user goes back; else others take their place, and they stay until covered. */
export const PoppingContext = createContext(false)

type PageCardProps = {
  descriptor: PageDescriptor
  back?: { title: string }
  /** How the page comes that covers this one. */
  above?: PagePresentation
  /** False for the pages that were there from the start. */
  comesIn: boolean
}

const moveMs = 250

/** One page of a stack with its header. What it covers can't be reached, and isn't drawn once nothing of it shows. */
export function PageCard({ descriptor, back, above, comesIn }: PageCardProps) {
  const { options, route, navigation, render } = descriptor
  const { presentation = 'card', headerShown = true, header, background = '$bgApp' } = options
  const moves = pageMoves[useMedia().md ? 'narrow' : 'wide']
  const isPopping = use(PoppingContext)
  const isLeaving = useIsLeaving()
  const box = usePageFocus({ isTop: !above, comesIn })
  const isHidden = useLasting(above !== undefined && above !== 'panel', moveMs)

  const name = getHeaderTitle(options, '') || undefined
  const { away } = moves[presentation]
  const beneath = moves[above ?? 'card'].beneath
  const place = isLeaving ? (isPopping ? away : beneath) : above && beneath

  return (
    <>
      {presentation === 'panel' && (
        <Stack
          aria-hidden
          position="absolute"
          inset={0}
          bg="$overlay"
          animation="medium"
          enterStyle={{ opacity: 0 }}
          opacity={isLeaving ? 0 : 1}
        />
      )}
      <Stack
        ref={box}
        // Takes the focus when the page opens; without a name, all of the page would be read out as one.
        role={name ? 'group' : undefined}
        aria-label={name}
        tabIndex={-1}
        dataSet={{ page: '' }}
        inert={above !== undefined}
        position="absolute"
        inset={0}
        outlineStyle="none"
        animation="medium"
        enterStyle={comesIn ? away : undefined}
        {...place}
      >
        <Stack
          flex={1}
          bg={presentation === 'panel' ? undefined : background}
          contentVisibility={isHidden ? 'hidden' : undefined}
        >
          <PageLayer>
            {headerShown && header && (
              <NavigationProvider route={route} navigation={navigation}>
                {header({ back, options, route, navigation })}
              </NavigationProvider>
            )}
            <Stack flex={1}>{render()}</Stack>
          </PageLayer>
        </Stack>
      </Stack>
    </>
  )
}

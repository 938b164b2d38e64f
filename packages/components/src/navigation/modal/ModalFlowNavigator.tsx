import { useIsFocused, useNavigation } from '@react-navigation/native'
import { useEffect, useEffectEvent, useId, useRef } from 'react'
import { makeHeaderScreenOptions } from '../../header/makeHeaderScreenOptions'
import { ModalNavigatorContext } from '../../page/ModalNavigatorContext'
import { EPageType, PageTypeContext } from '../../page/PageTypeContext'
import type { PageNavigation } from '../PageOptions'
import { pageOptionsOf } from '../pageOptionsOf'
import type { ModalFlowNavigatorConfig, RootModalNavigatorConfig } from '../routeConfigs'
import { PageStack } from '../stack/PageStack'
import { useTitles } from '../useTitles'
import { HeldContext } from './HeldContext'
import { ModalFrame } from './ModalFrame'

type ModalFlowNavigatorProps = Omit<RootModalNavigatorConfig, 'children'> & {
  config: readonly ModalFlowNavigatorConfig[]
  pageType?: EPageType
}

const screenOptions = makeHeaderScreenOptions({ isModelScreen: true })

/** The pages of one modal stack. */
export function ModalFlowNavigator(props: ModalFlowNavigatorProps) {
  const { config, name, pageType = EPageType.modal, onMounted, onUnmounted } = props
  const toTitle = useTitles()
  const isFocused = useIsFocused()
  const modal = useNavigation<PageNavigation>()
  const portalId = useId()
  const held = useRef(false)

  const begin = useEffectEvent(() => onMounted?.())
  const end = useEffectEvent(() => onUnmounted?.())
  useEffect(() => {
    begin()
    return () => end()
  }, [name])

  const lockable = new Set(
    config.filter(({ allowDisableClose }) => allowDisableClose).map((page) => page.name),
  )

  return (
    <PageTypeContext value={{ pageType }}>
      <ModalNavigatorContext value={{ portalId }}>
        <PageStack.Navigator
          screenOptions={screenOptions}
          screenListeners={{
            beforeRemove: (event) => {
              // The browser asks nobody when Back is pressed twice in a row. Code may close a locked page.
              if (held.current && window.event?.type === 'popstate') event.preventDefault()
            },
          }}
          layout={({ state: { routes, index }, descriptors, navigation, children }) => {
            const { shouldPopOnClickBackdrop } = descriptors[routes[index].key].options
            const isHeld = routes.some(
              (route) => lockable.has(route.name) && descriptors[route.key].options.disableClose,
            )
            return (
              <HeldContext value={isHeld}>
                <ModalFrame
                  portalId={portalId}
                  isFullWindow={pageType !== EPageType.modal}
                  isFocused={isFocused}
                  isHeld={isHeld}
                  heldRef={held}
                  onBack={navigation.goBack}
                  onPressBackdrop={shouldPopOnClickBackdrop ? navigation.goBack : modal.goBack}
                >
                  {children}
                </ModalFrame>
              </HeldContext>
            )
          }}
        >
          {config.map((page) => (
            <PageStack.Screen
              key={page.name}
              name={page.name}
              component={page.component}
              options={pageOptionsOf(page, toTitle(page.translationId))}
            />
          ))}
        </PageStack.Navigator>
      </ModalNavigatorContext>
    </PageTypeContext>
  )
}

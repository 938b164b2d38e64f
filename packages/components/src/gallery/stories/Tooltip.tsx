/*
 * Shows tooltips on two kinds of trigger, in several placements, and with a text long enough to
 * wrap. Each example is a finished element handed to the gallery's layout, with the trigger and
 * the content passed to the tooltip separately. Nothing here holds state; opening and closing are
 * left to the tooltip.
 */
import { Tooltip } from '../../actions/Tooltip'
import { InteractiveIcon } from '../../actions/InteractiveIcon'
import { IconButton } from '../../button/IconButton'
import { XStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * Used by the default example and by all four placements, so that those differ in their placement
 * and not in their text.
 */
const short = 'Qui nulla occaecat anim'
/**
 * Far longer than one line of a tooltip should be, so the example shows where the width stops
 * growing and the text wraps.
 */
const long =
  'Excepteur cillum laboris ea sint esse reprehenderit. Culpa fugiat aliqua elit sit deserunt cupidatat adipisicing velit non ad. Magna qui aute eiusmod deserunt elit commodo culpa nostrud aute veniam esse elit eu.'

/**
 * `undefined` leaves the choice of side to the tooltip, and its button is then titled "default"
 * through `placement ?? 'default'`. The icon serves as the React key because it is set in every
 * entry and differs in each, which the placement could not promise.
 */
const placements = [
  { icon: 'ChevronTopOutline', placement: 'top' },
  { icon: 'ChevronRightOutline', placement: 'right' },
  { icon: 'ChevronBottomOutline', placement: undefined },
  { icon: 'ChevronLeftOutline', placement: 'left' },
] as const

export default function TooltipGallery() {
  return (
    <Layout
      componentName="Tooltip"
      getFilePath={() => 'packages/components/src/gallery/stories/Tooltip.tsx'}
      description="A tooltip on web, with only accessibility output on native"
      elements={[
        {
          title: 'Default',
          element: (
            <XStack>
              <Tooltip renderTrigger={<IconButton icon="EditOutline" title="Edit" />} renderContent={short} />
            </XStack>
          ),
        },
        {
          title: 'Placements',
          element: (
            <XStack gap="$4">
              {placements.map(({ icon, placement }) => (
                <Tooltip
                  key={icon}
                  placement={placement}
                  renderTrigger={<IconButton icon={icon} title={placement ?? 'default'} />}
                  renderContent={short}
                />
              ))}
            </XStack>
          ),
        },
        {
          title: 'Max width',
          element: (
            <XStack>
              <Tooltip renderTrigger={<IconButton icon="EditOutline" title="Long" />} renderContent={long} />
            </XStack>
          ),
        },
        {
          title: 'InteractiveIcon',
          element: (
            <XStack>
              <Tooltip
                renderTrigger={<InteractiveIcon icon="Copy3Outline" title="Copy" />}
                renderContent="Copy"
              />
            </XStack>
          ),
        },
      ]}
    />
  )
}

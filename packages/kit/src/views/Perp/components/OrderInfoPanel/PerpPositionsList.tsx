/*
 * Lists the active account's open positions and holds the one display choice that all rows share:
 * sizes in coins or in dollars. The atom supplies the positions, the media query chooses between
 * table and cards, and CommonTableListView calls renderRow for an item to get its PositionRow. A
 * press on a size in one row comes back up through onSizeViewChange, flips the shared state here
 * and so changes every row.
 */
import { useCallback, useState } from 'react'
import { useIntl } from 'react-intl'
import { Empty, useMedia, XStack, YStack } from '@components/index'
import { usePerpsActivePositionAtom, type PerpsPosition } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { useIsLoaded } from './hooks/useIsLoaded'
import { CommonTableListView } from './List/CommonTableListView'
import { positionColumns } from './PositionRow/positionColumns'
import { PositionRow } from './PositionRow/PositionRow'
import { TextAction } from './PositionRow/TextAction'
import { showCloseAllDialog } from './showCloseAllDialog'

/**
 * The coin alone tells rows apart, so the list must hold at most one position per coin; two with
 * the same coin would share a key.
 */
const keyOf = ({ position }: PerpsPosition) => position.coin

/** What the active account holds. */
export function PerpPositionsList({ onViewOrders }: { onViewOrders?: () => void }) {
  const { formatMessage } = useIntl()
  const { lg: isMobile } = useMedia()
  const [positions] = usePerpsActivePositionAtom()
  const [isSizeViewChange, setIsSizeViewChange] = useState(false)
  // The updater form needs no dependencies, so rows get the same function on each render and their
  // memo isn't broken by it.
  const changeSizeView = useCallback(() => setIsSizeViewChange((isInDollars) => !isInDollars), [])
  const { activePositions } = positions
  // Closing all is offered from two positions up; a single one is closed from its own row.
  return (
    <YStack>
      {activePositions.length > 1 && (
        <XStack px="$5" py="$2" justifyContent="flex-end">
          <TextAction onPress={showCloseAllDialog}>
            {formatMessage({ id: ETranslations.explore_close_all })}
          </TextAction>
        </XStack>
      )}
      <CommonTableListView
        data={activePositions}
        keyOf={keyOf}
        columns={positionColumns}
        isMobile={isMobile}
        isLoaded={useIsLoaded(positions)}
        empty={
          <Empty
            title={formatMessage({ id: ETranslations.perp_positions_empty })}
            titleProps={{ size: '$bodyLgMedium', mb: '$1' }}
            description={formatMessage({ id: ETranslations.perp_positions_empty_desc })}
            descriptionProps={{ size: '$bodyMd' }}
            py="$10"
          />
        }
        renderRow={(item) => (
          <PositionRow
            item={item}
            isMobile={isMobile}
            isSizeViewChange={isSizeViewChange}
            onSizeViewChange={changeSizeView}
            onViewTpslOrders={onViewOrders}
          />
        )}
      />
    </YStack>
  )
}

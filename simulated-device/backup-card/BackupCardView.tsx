/*
 * Shows a list of simulated backup cards and lets the user hold one to the simulated phone or take
 * it away. The list and the held card live in React state, while the exchange with the phone runs
 * in a holder that is tied to the given air. Buttons update both sides, and each answer of a card
 * causes a redraw.
 */
import { useEffect, useRef, useState } from 'react'
import { Button, Icon, SizableText, Stack, XStack, YStack } from '@components/index'
import type { SimulatedAir } from '@platform/common/simulatedAir'
import { createCardHolder } from './createCardHolder'
import { SimulatedBackupCard } from './SimulatedBackupCard'

/**
 * The first four characters of a random UUID, in capitals, serve as the card's name and as its key
 * in the list.
 */
const createCard = () =>
  new SimulatedBackupCard({ serialNumber: crypto.randomUUID().slice(0, 4).toUpperCase() })

/** As slow as a real card, so that it can be taken away amid a write. */
const answerMs = 250

type CardRowProps = { card: SimulatedBackupCard; isHeld: boolean; onHold: () => void; onTakeAway: () => void }

function CardRow({ card, isHeld, onHold, onTakeAway }: CardRowProps) {
  const name = `Card ${card.serialNumber}`
  return (
    <XStack
      role="listitem"
      aria-label={name}
      alignItems="center"
      flexWrap="wrap"
      gap="$3"
      p="$3"
      borderRadius="$4"
      borderWidth={1}
      borderColor={isHeld ? '$borderStrong' : '$border'}
      bg="$bgApp"
    >
      <Stack
        width={68}
        height={44}
        p="$1.5"
        alignItems="flex-end"
        justifyContent="flex-end"
        borderRadius="$2"
        bg="$bgPrimary"
      >
        <Icon name="ContactlessOutline" size="$4" color="$textOnColor" />
      </Stack>
      <YStack flex={1} minWidth={96} gap="$0.5">
        <SizableText size="$bodyLgMedium">{name}</SizableText>
        <SizableText size="$bodyMd" color="$textSubdued">
          {card.isNewCard ? 'New' : 'Holds a backup'}
        </SizableText>
      </YStack>
      <Button variant={isHeld ? 'secondary' : 'primary'} onPress={isHeld ? onTakeAway : onHold}>
        {isHeld ? 'Take away' : 'Hold to phone'}
      </Button>
    </XStack>
  )
}

/** Backup cards to play with: each can be held to the phone and taken away again. */
export function BackupCardView({ air }: { air: SimulatedAir }) {
  // Given as a function, so that the first card is made once and not again at each render.
  const [cards, setCards] = useState(() => [createCard()])
  // One value for all rows, so holding a second card moves the mark away from the first.
  const [held, setHeld] = useState<SimulatedBackupCard>()
  // What a card holds changes with its answers.
  const [, setAnswers] = useState(0)
  // A ref, because the buttons need the current holder but a new one needn't cause a redraw.
  const holder = useRef<ReturnType<typeof createCardHolder>>(undefined)
  useEffect(() => {
    // Cards change in place, which React can't notice. Counting the answers forces the redraw that
    // turns New into Holds a backup.
    const current = createCardHolder({ air, answerMs, onAnswer: () => setAnswers((count) => count + 1) })
    holder.current = current
    // Closes the holder when the view goes away or the air changes, before the next one is made.
    return () => current.close()
  }, [air])

  return (
    <YStack gap="$3">
      <SizableText color="$textSubdued">They forget everything when this window is closed.</SizableText>
      <YStack role="list" gap="$2">
        {cards.map((card) => (
          <CardRow
            key={card.serialNumber}
            card={card}
            isHeld={card === held}
            onHold={() => {
              setHeld(card)
              // Not awaited: the row is marked as held at once, while the exchange goes on by
              // itself.
              void holder.current?.hold(card)
            }}
            onTakeAway={() => {
              // Clearing the mark only changes the view, so the holder has to be told as well.
              setHeld(undefined)
              holder.current?.takeAway()
            }}
          />
        ))}
      </YStack>
      <Button
        variant="tertiary"
        icon="PlusLargeOutline"
        alignSelf="flex-start"
        onPress={() => setCards([...cards, createCard()])}
      >
        Another card
      </Button>
    </YStack>
  )
}

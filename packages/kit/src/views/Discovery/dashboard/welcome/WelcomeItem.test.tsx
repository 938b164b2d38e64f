/*
 * Freezes and thaws the page around a logo and compares how many animations run before, meanwhile
 * and after.
 */
import { render } from '@testing-library/react'
import { Freeze } from 'react-freeze'
import { expect, test } from 'vitest'
import { WelcomeItem } from './WelcomeItem'

test('a logo moves no more often after its page was left and shown again', () => {
  const running = new Set<object>()
  // Keeps count only: an animation is in the set from its start until it is cancelled.
  Element.prototype.animate = () => {
    const animation = { cancel: () => running.delete(animation) }
    running.add(animation)
    return animation as unknown as Animation
  }
  const show = (freeze: boolean) => (
    <Freeze freeze={freeze}>
      <WelcomeItem logo="/logo.png" size={64} borderRadius={16} maxOpacity={1} initialRotation={4} />
    </Freeze>
  )
  const { rerender } = render(show(false))
  const before = running.size
  // Without this, a logo that never moves would pass too.
  expect(before).toBeGreaterThan(0)
  rerender(show(true))
  expect(running.size).toBe(0)
  rerender(show(false))
  expect(running.size).toBe(before)
})

import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { SizableText } from '../primitives/SizableText'
import { showMessage } from './showMessage'
import { Toaster } from './Toaster'

test('a notice goes in its time, also after a tap, which a browser reports as a mouse that stays', async () => {
  Element.prototype.getAnimations ??= () => []
  render(<Toaster />)
  act(() => void showMessage({ duration: 100, renderContent: () => <SizableText>Copied</SizableText> }))
  fireEvent.mouseEnter(screen.getByText('Copied'))
  await waitFor(() => expect(screen.queryByText('Copied')).toBeNull())
})

import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { ListItem } from './ListItem'

it('draws what it is given, and lets callers draw parts of their own', () => {
  const Avatar = ({ src }: { src?: string | null }) => <i>{`drawn ${src}`}</i>
  const { container, rerender } = render(
    <ListItem>
      <b>only this</b>
    </ListItem>,
  )
  expect(container.textContent).toBe('only this')
  expect(container.querySelector('img, svg')).toBeNull()

  rerender(<ListItem avatarProps={{ src: 'me' }} renderAvatar={Avatar} title="Name" subtitle={<b>more</b>} />)
  expect(container.textContent).toBe('drawn meNamemore')
  rerender(<ListItem renderAvatar={<i>mine</i>} renderItemText={<b>text</b>} title="Name" />)
  expect(container.textContent).toBe('minetext')
})

it('is a button unless it holds controls, and takes no presses while disabled', () => {
  const onPress = vi.fn()
  const { rerender } = render(<ListItem title="Open" testID="open" onPress={onPress} />)
  fireEvent.click(screen.getByRole('button', { name: 'Open' }))
  expect(screen.getByTestId('select-item-open').textContent).toBe('Open')

  rerender(<ListItem title="Open" onPress={onPress} disabled />)
  fireEvent.click(screen.getByText('Open'))
  expect(onPress).toHaveBeenCalledOnce()

  const onMore = vi.fn()
  rerender(
    <ListItem title="Open" onPress={onPress}>
      <ListItem.IconButton icon="DotHorOutline" title="More" onPress={onMore} />
    </ListItem>,
  )
  fireEvent.click(screen.getByRole('button'))
  expect(onMore).toHaveBeenCalledOnce()
  expect(onPress).toHaveBeenCalledOnce()
})

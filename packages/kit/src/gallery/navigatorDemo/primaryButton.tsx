import { Button } from '@components/index'

/** A demo that is a button, under its own name. */
export const primaryButton = (title: string, onPress: () => unknown) => ({
  title,
  element: (
    <Button variant="primary" onPress={onPress}>
      {title}
    </Button>
  ),
})

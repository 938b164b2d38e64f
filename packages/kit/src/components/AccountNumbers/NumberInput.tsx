import { Input, type InputProps } from '@components/index'

export type NumberInputProps = Omit<InputProps, 'onChange'> & {
  read: (text: string) => string
  onChange?: (text: string) => unknown
}

/** Keeps nothing but what `read` makes of the typed text. */
export function NumberInput({ read, onChange, ...props }: NumberInputProps) {
  return (
    <Input
      size="large"
      minHeight={48}
      inputMode="numeric"
      {...props}
      onChange={(text) => onChange?.(read(text))}
    />
  )
}

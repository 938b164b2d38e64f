type Choice<Value> = { label: string; value: Value }

const createButton = (label: string, role: string) => {
  const button = document.createElement('button')
  button.type = 'button'
  button.textContent = label
  button.setAttribute('role', role)
  return button
}

const steps: Record<string, number | undefined> = { ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1 }

const setChecked = (button: HTMLButtonElement, isChecked: boolean) => {
  button.ariaChecked = String(isChecked)
  button.tabIndex = isChecked ? 0 : -1
}

/** A row of buttons, of which one is on. The Tab key stops there once; arrow keys choose. */
export const createSingleChoice = <Value>({
  choices,
  chosen,
  onChoose,
}: {
  choices: readonly Choice<Value>[]
  chosen: Value
  onChoose: (value: Value) => void
}): HTMLElement => {
  const group = document.createElement('div')
  group.setAttribute('role', 'radiogroup')
  const buttons = choices.map(({ label, value }) => {
    const button = createButton(label, 'radio')
    button.addEventListener('click', () => {
      if (button.ariaChecked === 'true') return
      for (const other of buttons) setChecked(other, other === button)
      onChoose(value)
    })
    setChecked(button, value === chosen)
    return button
  })
  group.addEventListener('keydown', (event) => {
    const step = steps[event.key]
    if (!step) return
    event.preventDefault()
    const at = buttons.findIndex((button) => button === document.activeElement)
    const next = buttons.at((at + step) % buttons.length)
    next?.focus()
    next?.click()
  })
  group.append(...buttons)
  return group
}

/** A row of buttons, each on or off. */
export const createSwitches = ({
  names,
  on,
  onSwitch,
}: {
  names: readonly string[]
  on: readonly string[]
  onSwitch: (name: string, isOn: boolean) => void
}): HTMLElement => {
  const group = document.createElement('div')
  group.setAttribute('role', 'group')
  group.append(
    ...names.map((name) => {
      const button = createButton(name, 'switch')
      button.ariaChecked = String(on.includes(name))
      button.addEventListener('click', () => {
        const isOn = button.ariaChecked !== 'true'
        button.ariaChecked = String(isOn)
        onSwitch(name, isOn)
      })
      return button
    }),
  )
  return group
}

import type { Signal } from '@preact/signals';
import type { ComponentChildren } from 'preact';

/** A group of settings that unfolds under its title. */
export const Section = ({ title, isOpen = false, children }: { title: string; isOpen?: boolean; children: ComponentChildren }) => (
  <details class="fold" open={isOpen}>
    <summary><h2>{title}</h2></summary>
    <div class="section">{children}</div>
  </details>
);

/** One of a few values, all in sight. */
export function Choice<T extends string | number | boolean>({ label, setting, options }: {
  label: string;
  setting: Signal<T>;
  options: readonly (readonly [value: T, text: string])[];
}) {
  return (
    <div class="choice" role="radiogroup" aria-label={label}>
      {options.map(([value, text]) => (
        <button
          key={text}
          role="radio"
          aria-checked={setting.value === value}
          onClick={() => (setting.value = value)}
        >
          {text}
        </button>
      ))}
    </div>
  );
}

export function Slider({ label, setting, min, max, step = 1, text }: {
  label: string;
  setting: Signal<number>;
  min: number;
  max: number;
  step?: number;
  text: string;
}) {
  return (
    <label class="slider">
      <span>{label}</span>
      <input
        type="range"
        min={min}
        max={max}
        step={step}
        value={setting.value}
        onInput={({ currentTarget }) => (setting.value = currentTarget.valueAsNumber)}
      />
      <output>{text}</output>
    </label>
  );
}

/** Buttons beside the game leave the keyboard with it; what is written or dragged needs it for a moment. */
export function keepFocus(event: MouseEvent): void {
  if (!(event.target instanceof HTMLInputElement)) event.preventDefault();
}

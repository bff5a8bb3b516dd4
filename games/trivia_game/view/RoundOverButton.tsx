interface Props {
  text: string;
  styles: string;
  label: string;
  isDisabled: boolean;
  onPress: () => void;
}

export function RoundOverButton({ text, styles, label, isDisabled, onPress }: Props) {
  return (
    <div class="roundOverButtonFrame">
      <button class={`roundOverButton ${styles}`} aria-label={label} disabled={isDisabled} onClick={onPress}>
        {text}
      </button>
    </div>
  );
}

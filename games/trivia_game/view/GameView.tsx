/*
 * Draws the home card and runs the start of a round. `startTrivia` first loads a round if no
 * question is left, then bounces the button, switches the class names from `ENTRANCE` to `EXIT`,
 * fades the container out and goes to the current question; without a question it raises the alert
 * instead. What the drawing depends on is kept in signals, while `isStarting` and `isGone` are
 * plain fields that guard the steps between the waits.
 */
import { signal } from '@preact/signals';
import { Component, createRef } from 'preact';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { startHostCall } from 'corvail-common/orbly/callHost';
import { AccessibilityHelper } from 'games/trivia_game/AccessibilityHelper';
import closeIcon from 'games/trivia_game/assets/closeIcon.png.svg?inline';
import { pushPath, questionPath } from 'games/trivia_game/router/navigation';
import { loadRound } from 'games/trivia_game/store/loadRound';
import type { StoreProps } from 'games/trivia_game/store/StoreProvider';
import { animate } from 'games/trivia_game/util/animate';
import { fitLine } from 'games/trivia_game/util/fitLine';
import { focus } from 'games/trivia_game/util/focus';
import { tellHost } from 'games/trivia_game/util/host';
import { ErrorAlert } from 'games/trivia_game/view/ErrorAlert';
import { Picture } from 'games/trivia_game/view/Picture';
import { StartTriviaButton } from 'games/trivia_game/view/StartTriviaButton';

const LOGO_TOP = 51;
const LOGO_BASE_HEIGHT = 35;

const ENTRANCE = {
  background: '',
  logo: '',
  graphics: '',
  closeButton: 'fadeIn point5Delay',
  presents: '',
  ribbon: '',
  name: 'fadeIn point2Delay',
  startButton: 'animateRightWithBounce point8Delay',
};

/**
 * The type makes both sets have the same keys, so `render` can swap one for the other whole.
 */
const EXIT: typeof ENTRANCE = {
  background: 'fadeOut point8Delay',
  logo: 'animateFadeOutLeft point2Delay',
  graphics: 'fadeOut point8Delay',
  closeButton: 'animateFadeOutLeft point2Delay',
  presents: 'animateFadeOutLeft point2Delay',
  ribbon: 'animateFadeOutLeft point5Delay',
  name: 'animateFadeOutLeft point5Delay',
  startButton: 'animateFadeOutLeft point8Delay',
};

/** The home card: the land's pictures and name, and the way into the round. */
export class GameView extends Component<StoreProps> {
  private readonly startedTrivia = signal(false);
  private readonly showErrorAlert = signal(false);
  private readonly isLoadingRound = signal(false);
  private readonly homeContainer = createRef<HTMLDivElement>();
  private readonly startButtonContainer = createRef<HTMLDivElement>();
  /**
   * Set at the first press and never cleared: a further try comes with the new card that the
   * router builds for the next visit.
   */
  private isStarting = false;
  private isGone = false;

  override componentWillUnmount(): void {
    this.isGone = true;
  }

  /** The start button was pressed; one press counts. */
  async startTrivia(): Promise<void> {
    if (this.isStarting) return;
    this.isStarting = true;
    const { quizStore } = this.props;
    // The party can step back to this card from a round that is over, and a host that refused one may give it now.
    if (quizStore.noMoreQuestionsLeft) {
      this.isLoadingRound.value = true;
      // `loadRound` doesn't reject when the fetch fails but sets an empty round, so the loading
      // text goes away and the alert below follows.
      await loadRound(this.props);
      // Loading has just raised the count by one; a round started from home begins at 0.
      quizStore.numberOfConsecutivePlays = 0;
      this.isLoadingRound.value = false;
    }
    // The party may have left the card during the load; then no start is logged and no question
    // opened.
    if (this.isGone) return;
    const question = quizStore.currentQuestion;
    if (!question) return this.errorFound();

    this.trackStartGameEvent();
    // The bounce takes 100 + 200 + 300 = 600 ms with its delays, and the exit classes come on
    // after it. It isn't awaited, so the fade counts from the same moment: it begins at 1000 ms
    // and ends at 1700 ms.
    void this.bounceStartButton().then(() => this.triviaStarted());
    await animate(this.homeContainer.current!, { opacity: 0 }, 700, 1000);
    // Those 1.7 seconds leave time to step away, and a push would then pull the party off the
    // other screen.
    if (!this.isGone) pushPath(questionPath(question.questionId));
  }

  exitGame(): void {
    // Closing from the alert isn't logged as a press of the home button.
    if (!this.showErrorAlert.value) this.trackHomeButtonEvent();
    startHostCall(() => OrblyAPI.closeGame()).catch((error: unknown) => console.log(error));
  }

  triviaStarted(): void {
    this.startedTrivia.value = true;
  }

  errorFound(): void {
    this.showErrorAlert.value = true;
  }

  trackStartGameEvent(): void {
    tellHost(
      () => OrblyAPI.analyticsActionLog('StartTrivia', 'GameCard'),
      'GameView - Track Start Game Action',
      'GameView - Track Start Game Action Error:',
    );
  }

  trackHomeButtonEvent(): void {
    tellHost(
      () => OrblyAPI.analyticsActionLog('ReturnToGameCard', 'Trivia'),
      'GameView - Track Home Button Action',
      'GameView - Track Home Button Action Error:',
    );
  }

  render({ gameStore }: StoreProps) {
    const texts = LocalizationManager.Instance;
    const { look, name } = gameStore;
    const styles = this.startedTrivia.value ? EXIT : ENTRANCE;
    // Keeps the logo's centre in place whatever its height: at 35px the top is 51, at 55px it is
    // 51 - 20 / 2 = 41, and the centre is at 68.5 both times.
    const logoTop = LOGO_TOP - (parseInt(look.logoHeight, 10) - LOGO_BASE_HEIGHT) / 2;
    const isAlertUp = this.showErrorAlert.value;
    return (
      <main class="screen">
        <div class="homeBackdrop">
          <Picture styles={`backdrop ${styles.background}`} source={look.backgroundData} />
          <Picture styles={`homeLogo ${styles.logo}`} source={look.logoData} style={{ height: look.logoHeight, top: `${logoTop}px` }} />
          <Picture styles={`homeGraphics ${styles.graphics}`} source={look.homeGraphicsData} style={{ height: look.graphicsHeight }} />
        </div>
        <div id="homeContainer" ref={this.homeContainer}>
          {isAlertUp && <ErrorAlert onClose={() => this.exitGame()} />}
          <div class="homeCard" inert={isAlertUp}>
            <button class={`homeCloseButton ${styles.closeButton}`} title="Home" onClick={() => this.exitGame()}>
              <img src={closeIcon} alt="" />
            </button>
            <p class={`presents C1W ${styles.presents}`}>{texts.text('gameView.presents')}</p>
            <Picture styles={`ribbon ${styles.ribbon}`} source={look.ribbonData} />
            <h1
              class={`ribbonText H1W ${styles.name}`}
              aria-label={AccessibilityHelper.stringByAddingHeaderTrait(gameStore.titleText())}
              tabIndex={-1}
              ref={focus}
            >
              <span style={fitLine(name)}>{name}</span>
              <span>{texts.text('global.trivia')}</span>
            </h1>
            <StartTriviaButton
              text={texts.text(this.isLoadingRound.value ? 'index.loadingQuestions' : 'gameView.letsPlay')}
              title={texts.text('gameView.letsPlay')}
              styles={`B1B ${styles.startButton}`}
              container={this.startButtonContainer}
              isBusy={this.isLoadingRound.value}
              onPress={() => void this.startTrivia()}
            />
          </div>
        </div>
      </main>
    );
  }

  /**
   * Each `animate` resolves after its delay and duration, and also when it fails, so the steps
   * follow one another and the exit still comes.
   */
  private async bounceStartButton(): Promise<void> {
    const button = this.startButtonContainer.current!;
    await animate(button, { transform: 'scale(0.98)' }, 100);
    await animate(button, { transform: 'scale(1.001)' }, 100, 100);
    await animate(button, { transform: 'scale(1)' }, 100, 200);
  }
}

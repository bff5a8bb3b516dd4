/*
 * Shows the result of a finished round, reports it to the host, and leads on to another round or
 * home. Whether the round is over is decided once, at construction: if it isn't, nothing is
 * reported or drawn, and mounting redirects home. When the score ring has filled, it may set off
 * the cheering, which adds the stars and changes the avatar. Both buttons pass through one lock,
 * then wait for the next round to load, navigate, and log the action last.
 */
import { signal } from '@preact/signals';
import { Component } from 'preact';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { AccessibilityHelper } from 'games/trivia_game/AccessibilityHelper';
import { Constants } from 'games/trivia_game/Constants';
import { pushPath, questionPath, replacePath } from 'games/trivia_game/router/navigation';
import { loadRound } from 'games/trivia_game/store/loadRound';
import type { StoreProps } from 'games/trivia_game/store/StoreProvider';
import { fitLine } from 'games/trivia_game/util/fitLine';
import { focus } from 'games/trivia_game/util/focus';
import { tellHost } from 'games/trivia_game/util/host';
import { Picture } from 'games/trivia_game/view/Picture';
import { RoundOverButton } from 'games/trivia_game/view/RoundOverButton';
import { ScoreRing } from 'games/trivia_game/view/ScoreRing';
import { StarBurst } from 'games/trivia_game/view/StarBurst';

/** The end of a round: reports it, shows what the party scored, and leads to the next round or home. */
export class RoundOverView extends Component<StoreProps> {
  /**
   * Field initialisers run after super(props) but before the rest of the constructor, so the props
   * can be read here and the constructor can already test the result. The answer is kept for the
   * life of the view, so a store that changes while the next round loads can't blank the screen
   * before the path changes.
   */
  private readonly isRoundOver = this.props.quizStore.totalQuestions > 0 && this.props.quizStore.noMoreQuestionsLeft;
  /**
   * Counts from one: after 2 consecutive plays this is round 3. It has to be a copy, because
   * goToHomeScreen sets the counter to zero before trackDoneEvent logs the round.
   */
  private readonly roundNumber = this.props.quizStore.numberOfConsecutivePlays + 1;
  /** Where the party has chosen to go, while the next round loads. */
  private readonly destination = signal<'question' | 'home' | null>(null);
  /**
   * Turned on by the ring's onFilled if at least one answer was right. With none right it stays
   * false, so neither the stars nor the proud avatar appear.
   */
  private readonly isCheering = signal(false);

  constructor(props: StoreProps) {
    super(props);
    if (!this.isRoundOver) return;
    this.trackPageLoad();
    // The call is wrapped in a function, so the host's global is looked up only when tellHost runs
    // it, not while these arguments are being built.
    tellHost(
      () => TriviaAPI.storeRoundCompleted(props.gameStore.locationId),
      'Store Round Success',
      'Store Round failed with error:',
    );
  }

  override componentDidMount(): void {
    // Reached by stepping back or forward, while another round is running.
    if (!this.isRoundOver) replacePath(Constants.ROUTE_HOME);
  }

  restartTrivia(): Promise<void> {
    return loadRound(this.props);
  }

  /** "Next Round". A round without questions leads home, where the start says so. */
  async goToQuestionsScreen(): Promise<void> {
    if (!this.leaveFor('question')) return;
    await this.restartTrivia();
    // Read only after the load, because the question to open belongs to the new round and not to
    // the one just finished.
    const { currentQuestion } = this.props.quizStore;
    pushPath(currentQuestion ? questionPath(currentQuestion.questionId) : Constants.ROUTE_HOME);
    this.trackPlayAgainEvent();
  }

  /** "I'm Done!". The home card will start the round that is loaded here. */
  async goToHomeScreen(): Promise<void> {
    if (!this.leaveFor('home')) return;
    await this.restartTrivia();
    // Done after the load, so the counter ends at zero whatever loading did to it. The event below
    // still carries the finished round's number, for instance 3 where the counter had been 2.
    this.props.quizStore.numberOfConsecutivePlays = 0;
    pushPath(Constants.ROUTE_HOME);
    this.trackDoneEvent();
  }

  /**
   * Called from the constructor, so the page is logged once for each view that is built and not
   * again when a signal redraws it.
   */
  trackPageLoad(): void {
    const { totalQuestions, correctAnswers } = this.props.quizStore;
    const data = { 'questions.total': totalQuestions, 'questions.correct': correctAnswers, 'round.number': this.roundNumber };
    tellHost(
      () => OrblyAPI.analyticsStateLog('content/game/trivia/wrapup', data),
      'Round Over View - Track Page Load',
      'Round Over View - Track Page Load Error:',
    );
  }

  trackPlayAgainEvent(): void {
    tellHost(
      () => OrblyAPI.analyticsActionLog('PlayAgain', 'Trivia'),
      'Round Over View - Track Play Again Button Action',
      'Round Over View - Track Play Again Action Error:',
    );
  }

  trackDoneEvent(): void {
    const data = { 'link.category': 'Trivia', 'round.number': this.roundNumber };
    tellHost(
      () => OrblyAPI.analyticsActionObjectLog('Done', data),
      'Round Over View - Track Done Button Action',
      'Round Over View - Track Done Action Error:',
    );
  }

  /**
   * The visible score is split over three spans in two type sizes. This puts both numbers into one
   * localised sentence, which the paragraph carries as its label, so that a screen reader gets it
   * as a whole instead of in fragments.
   */
  correctAnswersAccessibilityLabel(): string {
    const { correctAnswers: correct, totalQuestions: total } = this.props.quizStore;
    return LocalizationManager.Instance.textWithReplacements('roundOverView.totalCount.text', { correct, total });
  }

  avatarView() {
    const { avatarBase64 } = this.props.gameStore;
    // A missing or empty avatar falls back to the default picture; otherwise the base64 text is
    // embedded as a PNG data URL.
    const source = avatarBase64 ? `data:image/png;base64,${avatarBase64}` : Constants.ORBLY_AVATAR_DEFAULT;
    return <img class={`avatar ${this.isCheering.value ? 'proud' : ''}`} src={source} alt="" draggable={false} />;
  }

  /**
   * Reading the two signals here makes the view redraw when a destination is chosen or the
   * cheering starts. The early return comes before the percentage is worked out, so a view built
   * without questions never divides by zero. With 7 right answers out of 10 the ring is given 70.
   */
  render({ gameStore, quizStore }: StoreProps) {
    if (!this.isRoundOver) return null;
    const texts = LocalizationManager.Instance;
    const { look } = gameStore;
    const title = gameStore.titleText();
    const destination = this.destination.value;
    return (
      <main class="screen roundOverScreen" style={{ backgroundColor: look.backgroundColor }}>
        <h1 class="topBar H3W" aria-label={AccessibilityHelper.stringByAddingHeaderTrait(title)} tabIndex={-1} ref={focus}>
          <span style={fitLine(title)}>{title}</span>
        </h1>
        <div class="praise">
          <Picture styles="stars" source={look.starsData} />
          <h2 class="congrats H1W animateRightWithBounceAndFadeIn">{texts.text('roundOverView.congrats')}</h2>
          <div class="ringBlock animateRightWithBounceAndFadeIn point2Delay">
            {this.isCheering.value && <StarBurst color={look.strokeColor} />}
            <ScoreRing
              percentage={(quizStore.correctAnswers * 100) / quizStore.totalQuestions}
              strokeColor={look.strokeColor}
              remainingStrokeColor={look.remainingStrokeColor}
              onFilled={() => (this.isCheering.value = quizStore.correctAnswers > 0)}
            />
            {this.avatarView()}
          </div>
        </div>
        <div class="results">
          <div class="rightAnswers fadeIn point4Delay">
            {this.heading('roundOverView.correctAnswers')}
            <p role="img" aria-label={this.correctAnswersAccessibilityLabel()}>
              <span class="L1W">{quizStore.correctAnswers}</span>
              <span class="H1W">{texts.text('roundOverView.totalCount.highlight')}</span>
              <span class="L1W">{quizStore.totalQuestions}</span>
            </p>
          </div>
          <div class="scores fadeIn point6Delay">
            <div>
              {this.heading('roundOverView.roundScore')}
              <p class="H2W">{quizStore.score}</p>
            </div>
            <div>
              {this.heading('roundOverView.scoreToday')}
              <p class="H2W">{quizStore.stats.todayScore}</p>
            </div>
          </div>
        </div>
        <footer class="roundOverFooter">
          <RoundOverButton
            text={texts.text('roundOverView.nextRoundButton')}
            styles="nextRoundButton B1B animateRightWithBounceAndFadeIn point8Delay"
            label={texts.text('accessibility.nextRoundButton')}
            isDisabled={destination !== null}
            isBusy={destination === 'question'}
            onPress={() => void this.goToQuestionsScreen()}
          />
          <RoundOverButton
            text={texts.text('roundOverView.homeButton')}
            styles="doneButton B1W animateRightWithBounceAndFadeIn oneSecondDelay"
            label={texts.text('accessibility.homeButton')}
            isDisabled={destination !== null}
            isBusy={destination === 'home'}
            onPress={() => void this.goToHomeScreen()}
          />
        </footer>
      </main>
    );
  }

  /** One press counts, on either button: false for any further one. */
  private leaveFor(destination: 'question' | 'home'): boolean {
    // The lock covers both buttons: once either destination is set, a press on the other one is
    // refused too. Nothing in this class sets it back to null.
    if (this.destination.value) return false;
    // Set before the caller reaches its first await, so a second press finds the lock closed even
    // while the load has barely begun. It also disables both buttons and marks the chosen one as
    // busy.
    this.destination.value = destination;
    AccessibilityHelper.performAccessibilityAnnouncement(LocalizationManager.Instance.text('index.loadingQuestions'));
    return true;
  }

  private heading(key: string) {
    const text = LocalizationManager.Instance.text(key);
    return (
      <h2 class="D1LB" aria-label={AccessibilityHelper.stringByAddingHeaderTrait(text)}>
        {text}
      </h2>
    );
  }
}

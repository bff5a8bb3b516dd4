/*
 * Shows the question that the store is at and takes one answer to it. `choose` books the answer,
 * tells the host and starts a timer; when that ends, the answers that were neither chosen nor
 * right fold away, the fun fact unfolds and the button to go on appears. The id in the path isn't
 * read, so a step back in the browser brings up the current question and not an answered one.
 * Question and number are taken once, when the view is built, and so rely on the router building a
 * new view for each visit.
 */
import { signal } from '@preact/signals';
import { Component } from 'preact';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { AccessibilityHelper } from 'games/trivia_game/AccessibilityHelper';
import closeIcon from 'games/trivia_game/assets/closeIcon.png.svg?inline';
import { Constants } from 'games/trivia_game/Constants';
import type { Answer } from 'games/trivia_game/model/Answer';
import { pushPath, questionPath, replacePath } from 'games/trivia_game/router/navigation';
import type { StoreProps } from 'games/trivia_game/store/StoreProvider';
import { focus } from 'games/trivia_game/util/focus';
import { tellHost } from 'games/trivia_game/util/host';
import { AnswerButton, type AnswerState } from 'games/trivia_game/view/AnswerButton';
import { Picture } from 'games/trivia_game/view/Picture';

/** Time to see which answer was right, before the other answers make room for the fun fact. */
const VERDICT_MS = 1100;

/** With larger texts what has just unfolded may end below the edge. */
const scrollIntoSight = ({ currentTarget }: TransitionEvent): void =>
  (currentTarget as HTMLElement).scrollIntoView({ block: 'nearest' });

/** One question: the party answers, sees whether it was right, reads the fun fact and goes on. */
export class QuestionView extends Component<StoreProps> {
  // Kept here, since the store goes on to the next question with the answer.
  private readonly question = this.props.quizStore.currentQuestion;
  /**
   * Booking the answer raises the store's count at once: read in `render`, the third question
   * would turn into number 4 while its verdict is still up.
   */
  private readonly number = this.props.quizStore.answeredQuestions + 1;
  /**
   * Null until the choice and not changed after it; the states of the answers and the text of the
   * verdict are derived from it.
   */
  private readonly chosenAnswer = signal<Answer | null>(null);
  private readonly isVerdictSeen = signal(false);
  private verdictTimer?: ReturnType<typeof setTimeout>;

  override componentDidMount(): void {
    // The round may be over when the party steps back to a question's path. Replacing the path
    // keeps this blank screen out of the way back.
    if (!this.question) replacePath(Constants.ROUTE_HOME);
  }

  override componentWillUnmount(): void {
    // Leaving within the 1100 ms would otherwise let the timer fire for a view that is gone.
    clearTimeout(this.verdictTimer);
  }

  /** The party chose an answer; the first choice counts. */
  choose(answer: Answer): void {
    // The buttons are only marked as disabled after the choice and still send their clicks.
    // Without this check a second press would be booked to the next question, where the store
    // already stands.
    if (!this.question || this.chosenAnswer.value) return;
    const { questionId } = this.question;
    this.chosenAnswer.value = answer;
    this.props.quizStore.answerSelected(answer);
    tellHost(
      () => TriviaAPI.storeAnsweredQuestion(questionId, answer.isCorrect),
      'Store Question Success',
      'Store Question failed with error:',
    );
    AccessibilityHelper.performAccessibilityAnnouncement(this.verdictOn(answer));
    this.verdictTimer = setTimeout(() => (this.isVerdictSeen.value = true), VERDICT_MS);
  }

  goOn(): void {
    // The store moved on when the answer was booked, so its current question is already the next
    // one.
    const { currentQuestion } = this.props.quizStore;
    pushPath(currentQuestion ? questionPath(currentQuestion.questionId) : Constants.ROUTE_ROUND_OVER);
  }

  /** A round whose last question is answered has its result first. */
  leave(): void {
    // Otherwise the rest of the round is kept: after leaving with 4 of 10 questions answered, the
    // start button on the home card goes on with the fifth.
    if (this.props.quizStore.noMoreQuestionsLeft) this.goOn();
    else pushPath(Constants.ROUTE_HOME);
  }

  render({ gameStore, quizStore }: StoreProps) {
    const { question } = this;
    if (!question) return null;
    const texts = LocalizationManager.Instance;
    const { look } = gameStore;
    const edge = { borderTopColor: look.strokeColor };
    const isVerdictSeen = this.isVerdictSeen.value;
    const progress = { current: this.number, total: quizStore.totalQuestions };
    return (
      <main class={`screen questionScreen ${isVerdictSeen ? 'answered' : ''}`}>
        <Picture styles="backdrop" source={look.questionBackgroundData} />
        <header class="questionHeader">
          <button
            class="closeButton"
            aria-label={texts.text('accessibility.exitButton')}
            onClick={() => this.leave()}
          >
            <img class="closeImage" src={closeIcon} alt="" />
          </button>
          <p id="progress" class="B1W">{texts.textWithReplacements('questionView.header', progress)}</p>
        </header>
        <div class="questionBody">
          <div id="questionContainer" class="animateFromTopWithBounce" style={edge}>
            <h1 class="question H3RDL" aria-describedby="progress" tabIndex={-1} ref={focus}>
              {question.questionText}
            </h1>
          </div>
          <ul class="answerContainer">
            {question.answers.map((answer, index) => (
              <AnswerButton
                key={answer.answerId}
                text={answer.text}
                index={index}
                state={this.stateOf(answer)}
                isHidden={isVerdictSeen && this.stateOf(answer) === 'other'}
                starColor={answer.isCorrect && answer === this.chosenAnswer.value ? look.strokeColor : undefined}
                onPress={() => this.choose(answer)}
              />
            ))}
          </ul>
          {question.hasFunFact() && (
            <div class={`collapsible ${isVerdictSeen ? '' : 'collapsed'}`} onTransitionEnd={scrollIntoSight}>
              <section id="funFact" class="funFact">
                <div class="funFactCard" style={edge}>
                  <h2 class="didYouKnowLabel B1B">{texts.text('questionView.dyk')}</h2>
                  <p class="B1D">{question.funFact}</p>
                </div>
                <Picture styles="didYouKnow" source={look.didYouKnowData} />
              </section>
            </div>
          )}
        </div>
        <footer class="footer">
          <p id="verdict" hidden>
            {this.fullVerdict()}
          </p>
          {isVerdictSeen && (
            <button
              class="B1B tapToContinue resetTransform"
              aria-label={texts.text('accessibility.continueButton')}
              aria-describedby="verdict funFact"
              ref={focus}
              onClick={() => this.goOn()}
            >
              {texts.text('questionView.continueButton')}
            </button>
          )}
        </footer>
      </main>
    );
  }

  /**
   * With answers A to D, B right and C chosen, B is 'right', C is 'wrong', and A and D are
   * 'other'. The order of the checks matters: a chosen answer that is right has to be caught
   * before the comparison with the choice, which would call it wrong.
   */
  private stateOf(answer: Answer): AnswerState {
    const chosen = this.chosenAnswer.value;
    if (!chosen) return 'open';
    if (answer.isCorrect) return 'right';
    return answer === chosen ? 'wrong' : 'other';
  }

  private verdictOn(answer: Answer): string {
    return LocalizationManager.Instance.text(answer.isCorrect ? 'accessibility.rightAnswer' : 'accessibility.wrongAnswer');
  }

  /** Told with the button that goes on, since its focus cuts off whatever the screen reader still says. */
  private fullVerdict(): string {
    const chosen = this.chosenAnswer.value;
    if (!chosen) return '';
    if (chosen.isCorrect) return this.verdictOn(chosen);
    // Only a wrong choice gets here, and the text of the right answer follows its verdict.
    const answer = this.question?.answers.find(({ isCorrect }) => isCorrect)?.text;
    return `${this.verdictOn(chosen)} ${LocalizationManager.Instance.textWithReplacements('accessibility.solution', { answer })}`;
  }
}
